import type { Routes, TabRoute } from '#/core/navigation/routeConfig';

import { HomeScreen } from './screens/HomeScreen';
import { WebViewScreen } from './screens/WebViewScreen';

export const homeTab: TabRoute = { getComponent: () => HomeScreen };

export const dashboardRoutes = {
  WebView: { getComponent: () => WebViewScreen },
} satisfies Routes;
