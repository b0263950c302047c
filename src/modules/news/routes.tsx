import type { Routes } from '#/core/navigation/routeConfig';

import { NewsScreen } from './screens/NewsScreen';

export const newsRoutes = {
  News: { getComponent: () => NewsScreen },
} satisfies Routes;
