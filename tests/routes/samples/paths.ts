/*
 * Samples of the training paths' list and of one path.
 */
import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'MyTrainingPaths', shows: 'Your first season' },
  { route: 'TrainingPathDetail', params: { id: 61 }, shows: 'Fire safety' },
];
