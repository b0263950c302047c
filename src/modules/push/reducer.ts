import { createReducer } from '@reduxjs/toolkit';

import { storePushToken } from './actions';

/** The device token last sent to the backend for the signed-in user. */
type PushState = { pushToken: string | null };

const initialState: PushState = { pushToken: null };

export const pushReducer = createReducer(initialState, builder => {
  builder.addCase(storePushToken, (state, { payload }) => {
    state.pushToken = payload.pushToken;
  });
});
