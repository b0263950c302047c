import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Catalog' },
  { route: 'TrainingsList', params: { catalogSection: 'recommended' } },
  { route: 'CatalogTraining', params: { trainingId: 101 } },
  { route: 'CatalogDescription', params: { trainingId: 101 } },
  { route: 'CatalogShareTrainingByEmail', params: { trainingId: 101 } },
  { route: 'Reviews', params: { trainingId: 101 } },
  { route: 'AddReview', params: { trainingId: 101 } },
];
