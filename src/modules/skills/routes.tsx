import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const skillsRoutes = {
  Assessments: { getComponent: () => PlaceholderScreen },
  Skills: { getComponent: () => PlaceholderScreen },
} satisfies Routes;
