import type { Routes } from '#/core/navigation/routeConfig';

import { ObjectivesScreen } from './screens/ObjectivesScreen';

export const objectivesRoutes = {
  Objectives: { getComponent: () => ObjectivesScreen, options: { headerShown: false } },
} satisfies Routes;
