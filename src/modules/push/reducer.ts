import { createReducer } from '@reduxjs/toolkit';

import { storePushToken } from './actions';

/** The device's token that the server last got for the signed-in user. */
type PushState = { pushToken: string | null };

const initialState: PushState = { pushToken: null };

export const pushReducer = createReducer(initialState, builder => {
  builder.addCase(storePushToken, (state, { payload }) => {
    state.pushToken = payload.pushToken;
  });
});
