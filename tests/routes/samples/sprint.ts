import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'SprintLaunch' },
  { route: 'Sprint', params: { duration: 5 } },
  { route: 'StepSprint', params: { trainingId: 101, stepId: 10104, stepType: 'text' } },
  { route: 'SprintResult' },
];
