/*
 * Samples of the sessions: upcoming ones, those of a module, one in detail, and the signing of an
 * attendance sheet. The signature and its parent screen have to name the same session, here 10521.
 */
import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'UpcomingSessions', shows: 'Boot fitting workshop' },
  { route: 'Sessions', params: { title: 'Sessions', trainingId: 103, moduleId: 1032 }, shows: '5/8' },
  { route: 'SessionDetail', params: { title: 'A session', sessionId: 10131 }, shows: '9/12' },
  {
    route: 'SignAttendanceSheet',
    params: {
      pendingSignature: {
        salt: 'salt',
        sessionId: 10521,
        sessionDate: '2026-01-15',
        sessionPeriod: 'morning',
        sessionSubscriptionId: 1,
        period: 1,
      },
      parentScreen: { routeName: 'SessionDetail', routeParams: { title: 'A session', sessionId: 10521 } },
    },
  },
];
