import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const sessionsRoutes = {
  Sessions: { getComponent: () => PlaceholderScreen, options: { headerShown: false } },
  SessionDetail: { getComponent: () => PlaceholderScreen, options: { headerShown: false } },
  UpcomingSessions: { getComponent: () => PlaceholderScreen },
  SignAttendanceSheet: {
    getComponent: () => PlaceholderScreen,
    options: { headerShown: false, gestureEnabled: false },
  },
} satisfies Routes;
