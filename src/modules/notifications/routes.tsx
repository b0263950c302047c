import type { Routes } from '#/core/navigation/routeConfig';

import { NotificationsScreen } from './screens/NotificationsScreen';

export const notificationsRoutes = {
  Notifications: { getComponent: () => NotificationsScreen },
} satisfies Routes;
