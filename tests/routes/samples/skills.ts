/*
 * Samples of a training's skills and of one skill's assessments.
 */
import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Skills', params: { trainingId: 101 }, shows: 'Measuring a foot' },
  { route: 'Skills', label: 'empty', params: { trainingId: 108 } },
  {
    route: 'Assessments',
    params: { title: 'A skill', trainingId: 101, skillId: 10101 },
    // Loads the skills of the training that the assessments name.
    prepare: app => app.open('Skills', { trainingId: 101 }),
    shows: 'Still learning',
  },
];
