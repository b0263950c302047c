import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const newsRoutes = {
  News: { getComponent: () => PlaceholderScreen },
} satisfies Routes;
