import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const objectivesRoutes = {
  Objectives: { getComponent: () => PlaceholderScreen, options: { headerShown: false } },
} satisfies Routes;
