/*
 * Samples of the catalog's routes, from the list down to reviews. The description and the sharing
 * by email first load the training that their params name, while the other samples open directly.
 */
import { fetchTraining } from '#/modules/catalog/actions';

import { OFFER } from '../../../sandbox/features/catalog/featuredOffers';
import type { RouteSample, RunningApp } from '../types';

const title = 'A training';
/**
 * Shared by the samples that use `prepare`, so the id here has to be the one fetched below.
 */
const params = { trainingId: OFFER.direct, title };
const prepare = ({ dispatch }: RunningApp) => dispatch(fetchTraining(OFFER.direct));

export const samples: RouteSample[] = [
  { route: 'Catalog', shows: 'Layering for cold weather' },
  {
    route: 'TrainingsList',
    params: { catalogSection: 'new-trainings', title: 'New trainings' },
    shows: 'Trainer days',
  },
  { route: 'CatalogTraining', params, shows: 'Training program' },
  {
    route: 'CatalogTraining',
    label: 'paid',
    params: { trainingId: OFFER.paid, title },
    shows: '180.00 EUROS',
  },
  {
    route: 'CatalogTraining',
    label: 'without content',
    params: { trainingId: OFFER.closed, title },
    shows: 'Trainer days',
  },
  {
    route: 'CatalogTraining',
    label: 'completed',
    params: { trainingId: 106, title },
    shows: 'Write a review',
  },
  { route: 'CatalogDescription', params, prepare, shows: /three outfits/ },
  {
    route: 'CatalogShareTrainingByEmail',
    params,
    prepare,
    shows: 'Layering for cold weather',
    // The typed letters occur inside one awaited name and, with a capital, at the start of the
    // other. Both have to appear, in whichever order they load.
    async reveal({ type, untilText }) {
      await type('Recipients', 'and');
      await untilText(/Marchand/);
      await untilText(/Anders/);
    },
  },
  { route: 'Reviews', params, shows: 'Great examples' },
  { route: 'AddReview', params: { trainingId: 106, rating: 3 }, shows: '0/256' },
];
