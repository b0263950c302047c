import * as Sentry from '@sentry/react-native';

import { cleanNote, cleanReport } from './shared';
import type { CrashReports } from './types';

/**
 * Native crashes are reported by the native SDK, which bypasses our filters. It must get scrubbed breadcrumbs
 * and record no requests itself.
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
