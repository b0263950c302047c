import type { Routes } from '#/core/navigation/routeConfig';

import { RegistrationScreen } from './screens/RegistrationScreen';

export const signupRoutes = {
  Registration: { getComponent: () => RegistrationScreen },
} satisfies Routes;
