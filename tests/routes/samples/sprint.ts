import { waitFor } from '@testing-library/react-native';

import { generateSprint } from '#/modules/sprint/actions';

import type { RouteSample, RunningApp } from '../types';

const prepare = async ({ store }: RunningApp) => {
  store.dispatch(generateSprint(300));
  await waitFor(() => expect(store.getState().sprint.list).not.toEqual([]));
};

export const samples: RouteSample[] = [
  { route: 'SprintLaunch', shows: '5 minutes' },
  { route: 'Sprint', params: { duration: 5 }, shows: 'You are about to start a sprint' },
  {
    route: 'StepSprint',
    params: { trainingId: 108, stepId: 10801, stepType: 'text' },
    prepare,
    shows: 'Step 1/3',
  },
  { route: 'SprintResult', prepare, shows: '0/3' },
];
