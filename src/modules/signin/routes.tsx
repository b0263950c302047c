import type { Routes } from '#/core/navigation/routeConfig';

import { ForgottenCompanyScreen } from './screens/ForgottenCompanyScreen';
import { ForgottenPasswordScreen } from './screens/ForgottenPasswordScreen';
import { LoginScreen } from './screens/LoginScreen';
import { PasswordChangeScreen } from './screens/PasswordChangeScreen';
import { ReconnectionScreen } from './screens/ReconnectionScreen';
import { RedirectionScreen } from './screens/RedirectionScreen';
import { SSOScreen } from './screens/SSOScreen';
import { TermsOfUseScreen } from './screens/TermsOfUseScreen';

export const startUpRoutes = {
  Reconnection: {
    getComponent: () => ReconnectionScreen,
    options: { headerShown: false, animation: 'none' },
  },
} satisfies Routes;

export const checkRoutes = {
  Redirection: { getComponent: () => RedirectionScreen, options: { headerShown: false, animation: 'none' } },
  PasswordChange: { getComponent: () => PasswordChangeScreen, options: { headerShown: false } },
  TermsOfUse: { getComponent: () => TermsOfUseScreen, options: { headerShown: false } },
} satisfies Routes;

export const signinRoutes = {
  Login: { getComponent: () => LoginScreen, options: { headerShown: false } },
  ForgottenCompany: { getComponent: () => ForgottenCompanyScreen },
  ForgottenPassword: { getComponent: () => ForgottenPasswordScreen },
  SSOScreen: { getComponent: () => SSOScreen },
} satisfies Routes;
