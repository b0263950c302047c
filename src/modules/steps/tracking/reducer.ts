import { createReducer } from '@reduxjs/toolkit';

import type { RootState } from '#/core/store/state';
import { fetchStep, type Id } from '#/modules/learning';

import { STEP_FLAGS } from '../constants';
import { stopStepTracking, storeTrackedStep } from './actions';

type TrackingState = {
  /** The step that the step flags describe. */
  openStepId?: number;
  /** The step that "IS_STEP_TRACKING" refers to. */
  trackedStepId?: number;
};

const initialState: TrackingState = {};

export const trackingReducer = createReducer(initialState, builder => {
  builder
    .addCase(fetchStep, (state, { payload }) => {
      state.openStepId = Number(payload.stepId);
    })
    .addCase(storeTrackedStep, (state, { payload }) => {
      state.trackedStepId = Number(payload.stepId);
    })
    .addCase(stopStepTracking, (state, { payload }) => {
      if (state.openStepId === Number(payload.stepId)) delete state.openStepId;
    });
});

export const isStepOpenSelector = (state: RootState, stepId: Id) =>
  state.tracking.openStepId === Number(stepId);

export const isStepTrackedSelector = (state: RootState, stepId: Id) =>
  state.flags[STEP_FLAGS.tracking] === true && state.tracking.trackedStepId === Number(stepId);
