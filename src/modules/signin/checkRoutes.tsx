import type { Routes } from '#/core/navigation/routeConfig';

import { PasswordChangeScreen } from './screens/PasswordChangeScreen';
import { RedirectionScreen } from './screens/RedirectionScreen';
import { TermsOfUseScreen } from './screens/TermsOfUseScreen';

export const checkRoutes = {
  Redirection: { getComponent: () => RedirectionScreen, options: { headerShown: false, animation: 'none' } },
  PasswordChange: { getComponent: () => PasswordChangeScreen, options: { headerShown: false } },
  TermsOfUse: { getComponent: () => TermsOfUseScreen, options: { headerShown: false } },
} satisfies Routes;
