import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'MyTrainingPaths' },
  { route: 'TrainingPathDetail', params: { id: 61 } },
];
