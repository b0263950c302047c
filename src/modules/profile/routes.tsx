import type { Routes, TabRoute } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

import { AccountScreen } from './screens/AccountScreen';

export const profileTab: TabRoute = { getComponent: () => AccountScreen };

export const profileRoutes = {
  Settings: { getComponent: () => PlaceholderScreen, options: { headerShown: false } },
  Terms: { getComponent: () => PlaceholderScreen },
  Policy: { getComponent: () => PlaceholderScreen },
  Certificate: { getComponent: () => PlaceholderScreen },
} satisfies Routes;
