import type { Routes } from '#/core/navigation/routeConfig';

import { SessionDetailScreen } from './screens/SessionDetailScreen';
import { SessionsScreen } from './screens/SessionsScreen';
import { SignAttendanceSheetScreen } from './screens/SignAttendanceSheetScreen';
import { UpcomingSessionsScreen } from './screens/UpcomingSessionsScreen';

export const sessionsRoutes = {
  Sessions: { getComponent: () => SessionsScreen, options: { headerShown: false } },
  SessionDetail: { getComponent: () => SessionDetailScreen, options: { headerShown: false } },
  UpcomingSessions: { getComponent: () => UpcomingSessionsScreen },
  SignAttendanceSheet: {
    getComponent: () => SignAttendanceSheetScreen,
    options: { headerShown: false, gestureEnabled: false },
  },
} satisfies Routes;
