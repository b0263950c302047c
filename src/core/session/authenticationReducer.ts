import { createReducer } from '@reduxjs/toolkit';

import type { Server } from '#/core/config/settings';
import {
  setCurrentScreen,
  storeFrontUrl,
  storeRefreshToken,
  storeServer,
  storeSubdomain,
  storeTokens,
} from '#/core/session/authActions';
import type { AuthScreen } from '#/core/session/constants';

type AuthenticationState = {
  accessToken: string | null;
  refreshToken: string | null;
  subdomain: string | null;
  frontUrl: string | null;
  currentScreen: AuthScreen | null;
  server: Server | null;
  /** Where the last session was, if the learner didn't choose to end it. Fills in the company question. */
  lastCompany: string | null;
};

export const INITIAL_STATE: AuthenticationState = {
  accessToken: null,
  refreshToken: null,
  subdomain: null,
  frontUrl: null,
  currentScreen: null,
  server: null,
  lastCompany: null,
};

export const authenticationReducer = createReducer(INITIAL_STATE, builder => {
  builder
    .addCase(storeSubdomain, (state, { payload }) => {
      state.subdomain = payload.subdomain;
    })
    .addCase(storeFrontUrl, (state, { payload }) => {
      state.frontUrl = payload.frontUrl;
    })
    .addCase(storeTokens, (state, { payload }) => {
      state.accessToken = payload.accessToken;
      state.refreshToken = payload.refreshToken;
    })
    .addCase(storeRefreshToken, (state, { payload }) => {
      state.refreshToken = payload.refreshToken;
    })
    .addCase(setCurrentScreen, (state, { payload }) => {
      state.currentScreen = payload.screen;
    })
    .addCase(storeServer, (state, { payload }) => {
      state.server = payload.server;
    });
});
