/*
 * Samples of the sprint, from its launch to its result. The step and the result need a generated
 * sprint.
 */
import { generateSprint } from '#/modules/sprint/actions';

import type { RouteSample, RunningApp } from '../types';

const prepare = async ({ dispatch, untilState }: RunningApp) => {
  await dispatch(generateSprint(300));
  // An empty list keeps this waiting, so neither screen opens before there is a step to count.
  await untilState(({ sprint }) => sprint.list.length > 0);
};

export const samples: RouteSample[] = [
  { route: 'SprintLaunch', shows: '5 minutes' },
  { route: 'Sprint', params: { duration: 5 }, shows: 'You are about to start a sprint' },
  {
    route: 'StepSprint',
    params: { trainingId: 108, stepId: 10801, stepType: 'text', title: 'A step' },
    prepare,
    shows: 'Step 1/3',
  },
  { route: 'SprintResult', prepare, shows: '0/3' },
];
