import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const notificationsRoutes = {
  Notifications: { getComponent: () => PlaceholderScreen },
} satisfies Routes;
