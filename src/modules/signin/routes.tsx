import type { Routes } from '#/core/navigation/routeConfig';

import { ForgottenCompanyScreen } from './screens/ForgottenCompanyScreen';
import { ForgottenPasswordScreen } from './screens/ForgottenPasswordScreen';
import { LoginScreen } from './screens/LoginScreen';
import { ReconnectionScreen } from './screens/ReconnectionScreen';
import { SSOScreen } from './screens/SSOScreen';

export const startUpRoutes = {
  Reconnection: {
    getComponent: () => ReconnectionScreen,
    options: { headerShown: false, animation: 'none' },
  },
} satisfies Routes;

export const signinRoutes = {
  Login: { getComponent: () => LoginScreen, options: { headerShown: false } },
  ForgottenCompany: { getComponent: () => ForgottenCompanyScreen },
  ForgottenPassword: { getComponent: () => ForgottenPasswordScreen },
  SSOScreen: { getComponent: () => SSOScreen },
} satisfies Routes;
