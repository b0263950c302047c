import { createReducer } from '@reduxjs/toolkit';

import { storePushToken } from './actions';

type PushState = {
  /** The device token last sent to the backend for the signed-in user. */
  pushToken: string | null;
  /** The request that registers the token has not succeeded yet. */
  isUnconfirmed: boolean;
};

const initialState: PushState = { pushToken: null, isUnconfirmed: false };

export const pushReducer = createReducer(initialState, builder => {
  builder.addCase(storePushToken, (state, { payload }) => {
    state.pushToken = payload.pushToken;
    state.isUnconfirmed = payload.isUnconfirmed;
  });
});
