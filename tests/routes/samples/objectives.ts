/*
 * Samples of the objectives for the default user and for one below the first level.
 */
import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Objectives', shows: 'Ready for the hiking season' },
  {
    route: 'Objectives',
    label: 'below the first level',
    username: 'newcomer',
    shows: 'Reached in 50 points',
  },
];
