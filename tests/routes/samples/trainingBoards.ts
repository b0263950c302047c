import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'CatalogShareTrainingOnCommunity', params: { trainingId: 101 } },
  { route: 'CatalogShareTrainingOnCommunitySelectBoard', params: { trainingId: 101 } },
];
