import { createAction } from '@reduxjs/toolkit';

import type { ById, Id } from '#/modules/learning';

import type { SprintResults, SprintStep } from './types';

/** `duration` is in seconds. */
export const generateSprint = createAction('GENERATE_SPRINT', (duration: number) => ({
  payload: { duration },
}));

export const storeSprint = createAction(
  'STORE_SPRINT',
  (list: number[], items: ById<SprintStep>, duration: number) => ({
    payload: { list, items, duration },
  }),
);

export const updateSprintStep = createAction(
  'UPDATE_SPRINT_STEP',
  (stepId: Id, stepData: Partial<SprintStep>) => ({
    payload: { stepId, stepData },
  }),
);

export const saveTimeSpentOnSprintStep = createAction(
  'SAVE_TIME_SPENT_ON_SPRINT_STEP',
  (stepId: Id, timeSpent: number) => ({ payload: { stepId, timeSpent } }),
);

export const saveSprint = createAction('SAVE_SPRINT');

export const storeSprintResults = createAction('STORE_SPRINT_RESULTS', (results: SprintResults) => ({
  payload: { results },
}));

const prepareLeftStep = (stepId: Id) => ({ payload: { stepId } });

export const goToNextStep = createAction('GO_TO_NEXT_STEP_IN_SPRINT', prepareLeftStep);
export const goToPreviousStep = createAction('GO_TO_PREVIOUS_STEP_IN_SPRINT', prepareLeftStep);
