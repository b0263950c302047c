import type { Routes, TabRoute } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const homeTab: TabRoute = { getComponent: () => PlaceholderScreen };

export const dashboardRoutes = {
  WebView: { getComponent: () => PlaceholderScreen },
} satisfies Routes;
