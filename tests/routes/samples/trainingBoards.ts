/*
 * Samples of sharing a training on the community and of choosing the board.
 */
import { fetchTraining } from '#/modules/catalog/actions';

import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  {
    route: 'CatalogShareTrainingOnCommunity',
    params: { trainingId: 101 },
    // Has to fetch the training that the params name.
    prepare: ({ dispatch }) => dispatch(fetchTraining(101)),
    shows: 'Fitting a boot',
  },
  { route: 'CatalogShareTrainingOnCommunitySelectBoard', params: { trainingId: 103 }, shows: 'SHARED' },
];
