import { createAction, createReducer } from '@reduxjs/toolkit';

import type { RootState } from '#/core/store/state';

export const storeConnectionState = createAction('STORE_CONNECTION_STATE', (isConnected: boolean) => ({
  payload: { isConnected },
}));

export const connectionReducer = createReducer({ isConnected: true }, builder => {
  builder.addCase(storeConnectionState, (state, { payload }) => {
    state.isConnected = payload.isConnected;
  });
});

export const isConnectedSelector = (state: RootState) => state.connection.isConnected;
