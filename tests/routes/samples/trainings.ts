/*
 * Samples of the user's trainings, of one training in several conditions, of its end, and of its
 * modules. Labels tell the samples of one route apart, and a different training id or progress
 * brings about each condition.
 */
import type { RouteSample } from '../types';

const modules = [{ trainingId: 101, trainingTitle: 'Boots', moduleId: 1011, moduleTitle: 'Measuring' }];

export const samples: RouteSample[] = [
  { route: 'MyTrainings', shows: 'Fitting a boot' },
  { route: 'MyTrainings', label: 'empty', username: 'newcomer' },
  { route: 'Training', label: 'information', params: { trainingId: 108 }, shows: 'Description' },
  {
    route: 'Training',
    label: 'steps',
    params: { trainingId: 101, trainingProgress: 50 },
    shows: 'Show classroom sessions',
  },
  {
    route: 'Training',
    label: 'results',
    params: { trainingId: 106, trainingProgress: 100 },
    shows: 'Time spent',
  },
  { route: 'Training', label: 'external', params: { trainingId: 115 } },
  { route: 'Training', label: 'access over', params: { trainingId: 117 }, shows: 'BACK' },
  {
    route: 'TrainingEnd',
    label: 'path',
    params: { title: 'A training', trainingId: 106 },
    shows: 'NEXT TRAINING',
  },
  {
    route: 'TrainingEnd',
    label: 'unfinished, after another training',
    // Opens the same route for training 106 first, so that anything kept from it would show.
    // Training 102 has to offer to keep learning, not the next training that 106 offers.
    prepare: app => app.open('TrainingEnd', { title: 'A training', trainingId: 106 }),
    params: { title: 'A training', trainingId: 102 },
    shows: 'KEEP LEARNING',
  },
  { route: 'Modules', params: { modules }, shows: 'Measuring' },
  { route: 'Modules', label: 'empty' },
];
