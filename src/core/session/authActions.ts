import { createAction } from '@reduxjs/toolkit';

import type { Server } from '#/core/config/settings';
import type { NextScreen } from '#/core/navigation/routes';
import type { AuthScreen } from '#/core/session/constants';
import { noPayload } from '#/core/store/noPayload';

export type AuthTokens = { accessToken: string | null; refreshToken: string | null };

/** A completed sign-in. `method` is its name in analytics. */
export type LoginState = {
  accessToken: string;
  refreshToken: string;
  subdomain: string | null;
  frontUrl: string | null;
  method: string;
  server: Server | null;
};

/** The sign-up form: built-in fields in lower case, and custom fields by id. */
export type RegistrationForm = Record<string, unknown>;

export const storeTokens = createAction('STORE_TOKENS', ({ accessToken, refreshToken }: AuthTokens) => ({
  payload: { accessToken, refreshToken },
}));
export const storeRefreshToken = createAction(
  'authentication/store-refresh-token',
  (refreshToken: string) => ({
    payload: { refreshToken },
  }),
);
export const storeSubdomain = createAction('STORE_SUBDOMAIN', (subdomain: string | null) => ({
  payload: { subdomain },
}));
export const storeFrontUrl = createAction('STORE_FRONT_URL', (frontUrl: string | null) => ({
  payload: { frontUrl },
}));
export const storeServer = createAction('authentication/store-server', (server: Server | null) => ({
  payload: { server },
}));
export const setCurrentScreen = createAction('SET_CURRENT_SCREEN', (screen: AuthScreen | null) => ({
  payload: { screen },
}));

export const handleLoginState = createAction(
  'HANDLE_LOGIN_STATE',
  ({ accessToken, refreshToken, subdomain, frontUrl, method, server }: LoginState) => ({
    payload: { accessToken, refreshToken, subdomain, frontUrl, method, server },
  }),
);
export const dispatchLogin = createAction('DISPATCH_LOGIN', noPayload);
export const logOut = createAction('LOG_OUT', (referrer?: string) => ({ payload: { referrer } }));
export const clearStore = createAction('CLEAR_STORE', noPayload);
export const goBack = createAction('GO_BACK', noPayload);

export const loginByToken = createAction('LOGIN_BY_TOKEN', (token: string) => ({ payload: { token } }));
export const loginByUserAndPassDebug = createAction(
  'LOGIN_BY_USER_AND_PASS_DEBUG',
  (subdomain: string, username: string, password: string, server: Server) => ({
    payload: { subdomain, username, password, server },
  }),
);
export const fetchCompanyAuthInfos = createAction('FETCH_COMPANY_AUTH_INFOS', noPayload);
export const validateSubdomain = createAction('VALIDATE_SUBDOMAIN', (subdomain: string) => ({
  payload: { subdomain },
}));
export const runChecksOnLogin = createAction('RUN_CHECKS_ON_LOGIN', noPayload);
export const acceptTermsOfUse = createAction('ACCEPT_TERMS_OF_USE', (nextScreens: NextScreen[]) => ({
  payload: { nextScreens },
}));
export const changePassword = createAction(
  'CHANGE_PASSWORD',
  (password: string, passwordExpired: boolean, nextScreens: NextScreen[]) => ({
    payload: { password, passwordExpired, nextScreens },
  }),
);
export const registerUser = createAction('REGISTER_USER', (form: RegistrationForm) => ({
  payload: { form },
}));
