import type * as Sentry from '@sentry/browser';

import { cleanReport } from './shared';
import type { CrashReports } from './types';

type Client = typeof Sentry;

let client: Promise<Client> | null = null;

/** The SDK loads lazily, and only when reporting is configured. */
const report = (work: (sentry: Client) => void) => {
  client?.then(work).catch((error: unknown) => console.warn('Failed to report', error));
};

export const crashReports: CrashReports = {
  start({ address, environment, extras }) {
    if (!address) {
      return;
    }
    client = import('@sentry/browser');
    report(sentry => {
      sentry.init({
        dsn: address,
        environment,
        beforeSend: cleanReport,
        // This integration adds the page's URL with its query.
        integrations: defaults => defaults.filter(({ name }) => name !== 'HttpContext'),
      });
      sentry.setExtras(extras);
    });
  },
  setRelease: release => report(sentry => sentry.addEventProcessor(event => ({ ...event, release }))),
  addBreadcrumb: breadcrumb => report(sentry => sentry.addBreadcrumb({ ...breadcrumb, level: 'info' })),
  setUser: user => report(sentry => sentry.setUser(user)),
  captureMessage: message => report(sentry => sentry.captureMessage(message, 'warning')),
  captureException: error => report(sentry => sentry.captureException(error)),
  // A page has no native code.
  crash() {},
};
