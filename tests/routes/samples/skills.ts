import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Skills', params: { trainingId: 101 } },
  { route: 'Assessments', params: { trainingId: 101, skillId: 1 } },
];
