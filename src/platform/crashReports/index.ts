import * as Sentry from '@sentry/react-native';

import { cleanNote, cleanReport } from './shared';
import type { CrashReports } from './types';

/**
 * A crash of native code is reported by the system's own client, past all that is written here: it must get clean
 * notes, and take none of requests by itself.
 */
const nativeClient = { beforeBreadcrumb: cleanNote, enableNetworkBreadcrumbs: false };

export const crashReports: CrashReports = {
  start({ address, environment, extras }) {
    if (!address) {
      return;
    }
    Sentry.init({ ...nativeClient, dsn: address, environment, beforeSend: cleanReport });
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
