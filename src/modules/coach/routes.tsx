import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const coachRoutes = {
  Bot: { getComponent: () => PlaceholderScreen },
} satisfies Routes;
