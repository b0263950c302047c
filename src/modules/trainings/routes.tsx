import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const trainingsRoutes = {
  MyTrainings: { getComponent: () => PlaceholderScreen, options: { headerShown: false } },
  Training: { getComponent: () => PlaceholderScreen, options: { headerShown: false } },
  TrainingEnd: { getComponent: () => PlaceholderScreen },
  Modules: { getComponent: () => PlaceholderScreen },
} satisfies Routes;
