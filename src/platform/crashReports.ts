import * as Sentry from '@sentry/react-native';

import { cleanReport } from './crashReports.shared';
import type { CrashReports } from './crashReports.types';

export const crashReports: CrashReports = {
  start({ address, environment, extras }) {
    if (!address) {
      return;
    }
    Sentry.init({ dsn: address, environment, beforeSend: cleanReport });
    Sentry.setExtras(extras);
  },
  setRelease(release) {
    Sentry.addEventProcessor(event => ({ ...event, release }));
  },
  addBreadcrumb(breadcrumb) {
    Sentry.addBreadcrumb({ ...breadcrumb, level: 'info' });
  },
  setUser(user) {
    Sentry.setUser(user);
  },
  captureMessage(message) {
    Sentry.captureMessage(message, 'warning');
  },
  captureException(error) {
    Sentry.captureException(error);
  },
  crash() {
    Sentry.nativeCrash();
  },
};
