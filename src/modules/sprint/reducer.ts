import { createReducer } from '@reduxjs/toolkit';

import type { ById } from '#/modules/learning';

import { saveTimeSpentOnSprintStep, storeSprint, storeSprintResults, updateSprintStep } from './actions';
import type { SprintResults, SprintStep } from './types';

type SprintState = {
  list: number[];
  items: ById<SprintStep>;
  results: SprintResults;
  /** In seconds. */
  duration: number;
};

const initialState: SprintState = { list: [], items: {}, results: {}, duration: 0 };

export const sprintReducer = createReducer(initialState, builder => {
  builder
    .addCase(storeSprint, (_state, { payload }) => ({ ...payload, results: {} }))
    .addCase(updateSprintStep, ({ items }, { payload }) => {
      const step = items[payload.stepId];
      if (step) Object.assign(step, payload.stepData);
    })
    .addCase(saveTimeSpentOnSprintStep, ({ items }, { payload }) => {
      const step = items[payload.stepId];
      if (step) step.timeSpent = (step.timeSpent ?? 0) + payload.timeSpent;
    })
    .addCase(storeSprintResults, (state, { payload }) => {
      state.results = payload.results;
    });
});
