import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'MyTrainings' },
  { route: 'Training', params: { trainingId: 101 } },
  { route: 'TrainingEnd', params: { trainingId: 106 } },
  { route: 'Modules' },
];
