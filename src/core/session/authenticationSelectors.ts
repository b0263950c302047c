import { createSelector } from '@reduxjs/toolkit';

import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { appCustomization } from '#/core/config/appCustomization';
import { getFrontUrl } from '#/core/config/baseUrls';
import { debugConfig } from '#/core/config/debugConfig';
import { getEnvSettings } from '#/core/config/envSettings';
import type { Server } from '#/core/config/settings';
import { i18n } from '#/core/i18n/i18n';
import type { AuthTokens } from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { AUTH_METHODS, AUTH_SCREENS, type AuthScreen } from '#/core/session/constants';
import type { RootState } from '#/core/store/state';

const { INPUT_STATE, AUTH_STATE, CLASSIC_AUTH_STATE, QRCODE_STATE, CONFIRM_EMAIL_STATE } = AUTH_SCREENS;

export const accessTokenSelector = (state: RootState) => state.authentication.accessToken;

export const tokensSelector = createSelector(
  [accessTokenSelector, (state: RootState) => state.authentication.refreshToken],
  (accessToken, refreshToken): AuthTokens => ({ accessToken, refreshToken }),
);

export const isUserAuthenticatedSelector = (state: RootState) => Boolean(accessTokenSelector(state));
export const subdomainSelector = (state: RootState) => state.authentication.subdomain;
export const serverSelector = (state: RootState): Server =>
  state.authentication.server ?? appCustomization.app.server;

/**
 * The current or last company as the company question takes it. The platform's domain tells which server to ask. A
 * company with a domain of its own is stored under its whole host name.
 */
export const companyAddressSelector = ({ authentication }: RootState) => {
  const { subdomain, server, lastCompany } = authentication;
  if (!subdomain) return lastCompany;
  const isComplete = debugConfig.ENV !== 'production' || subdomain.includes('.');
  return isComplete ? subdomain : `${subdomain}.${getEnvSettings('production', server).FRONT_DOMAIN}`;
};

export const frontUrlSelector = (state: RootState) =>
  getFrontUrl(state.authentication.frontUrl, subdomainSelector(state) ?? '');

const signInScreens: readonly AuthScreen[] = [AUTH_STATE, CLASSIC_AUTH_STATE, CONFIRM_EMAIL_STATE];

// The sign-in selectors also read the build config and `AuthSession`, which are outside the store. Don't
// memoise them.

const screensListSelector = () =>
  appCustomization.app.whiteLabel ? signInScreens : [INPUT_STATE, ...signInScreens];

export const initialScreenSelector = () => (appCustomization.app.whiteLabel ? AUTH_STATE : INPUT_STATE);

export const currentScreenSelector = (state: RootState) =>
  state.authentication.currentScreen ?? initialScreenSelector();

export const showBackButtonSelector = (state: RootState) => {
  const screen = currentScreenSelector(state);
  return screen !== initialScreenSelector() && screen !== QRCODE_STATE;
};

/** Without single sign-on, the company step goes straight to the password step. */
const skipsChoiceOfMethod = () =>
  !appCustomization.app.whiteLabel && !AuthSession.allowed_auths.includes(AUTH_METHODS.SSO_AUTH);

export const previousScreenSelector = (state: RootState): AuthScreen | undefined => {
  const screen = currentScreenSelector(state);
  if (screen === QRCODE_STATE) return initialScreenSelector();
  if (screen === CLASSIC_AUTH_STATE && skipsChoiceOfMethod()) return initialScreenSelector();
  const screens = screensListSelector();
  return screens[screens.indexOf(screen) - 1];
};

export const termsOfUseActivatedSelector = createSelector([settingGenerator('tos', 'activated')], Boolean);

const termsTextSelector = settingGenerator('tos', 'text');
export const termsOfUseSelector = (state: RootState) =>
  String(termsTextSelector(state) ?? i18n.t('no_terms_of_service'));

const passwordNumberGenerator = (key: string, defaultValue: number) =>
  createSelector(
    [settingGenerator('authenticationregistration', key)],
    value => Number(value) || defaultValue,
  );

export const passwordMinLengthSelector = passwordNumberGenerator('passwordminlength', 8);
export const passwordRepeatedCharLimitSelector = passwordNumberGenerator('passwordrepeatedcharlimit', 0);
export const passwordBannedListSelector = passwordNumberGenerator('passwordbannedlist', 0);
export const passwordReuseLimitSelector = passwordNumberGenerator('passwordreuselimit', 0);
export const passwordTypeSelector = createSelector(
  [settingGenerator('authenticationregistration', 'passwordtype')],
  type => String(type ?? 'simple'),
);
