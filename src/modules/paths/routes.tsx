import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const pathsRoutes = {
  MyTrainingPaths: { getComponent: () => PlaceholderScreen, options: { headerShown: false } },
  TrainingPathDetail: { getComponent: () => PlaceholderScreen, options: { headerShown: false } },
} satisfies Routes;
