import { fetchTraining } from '#/modules/catalog/actions';

import { OFFER } from '../../../sandbox/features/catalog/featuredOffers';
import type { RouteSample, RunningApp } from '../types';

const params = { trainingId: OFFER.direct };
const prepare = ({ store }: RunningApp) => store.dispatch(fetchTraining(OFFER.direct));

export const samples: RouteSample[] = [
  { route: 'Catalog', shows: 'Layering for cold weather' },
  { route: 'TrainingsList', params: { catalogSection: 'new-trainings' }, shows: 'Trainer days' },
  { route: 'CatalogTraining', params, shows: 'Training program' },
  { route: 'CatalogTraining', label: 'paid', params: { trainingId: OFFER.paid }, shows: '180.00 EUROS' },
  {
    route: 'CatalogTraining',
    label: 'without content',
    params: { trainingId: OFFER.closed },
    shows: 'Trainer days',
  },
  { route: 'CatalogTraining', label: 'completed', params: { trainingId: 106 }, shows: 'Write a review' },
  { route: 'CatalogDescription', params, prepare, shows: /three outfits/ },
  { route: 'CatalogShareTrainingByEmail', params, prepare, shows: 'Layering for cold weather' },
  { route: 'Reviews', params, shows: 'Great examples' },
  { route: 'AddReview', params: { trainingId: 106, rating: 3 }, shows: '0/256' },
];
