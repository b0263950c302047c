import type { Routes, TabRoute } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const sprintTab: TabRoute = { getComponent: () => PlaceholderScreen };

export const sprintRoutes = {
  StepSprint: { getComponent: () => PlaceholderScreen, options: { animation: 'none' } },
  Sprint: { getComponent: () => PlaceholderScreen, options: { headerShown: false } },
  SprintResult: { getComponent: () => PlaceholderScreen, options: { headerShown: false } },
} satisfies Routes;
