import { appCustomization } from '#/core/config/appCustomization';
import { getSetting } from '#/core/config/buildSettings';
import { settings } from '#/core/config/settings';
import { getReportedParameters, type RouteReport } from '#/core/services/routeReport';
import { crashReports } from '#/platform/crashReports';
import { updates } from '#/platform/updates';

const getUpdateRelease = () =>
  [
    settings.crashReportsUpdateName,
    getSetting('bundle'),
    ...(getSetting('restrictedVersion') ? ['restricted'] : []),
    getSetting('displayVersion'),
  ].join('-');

/** Without an OTA update, the SDK keeps the installed build's release. */
const nameRelease = async () => {
  if (await updates.installedUpdate()) {
    crashReports.setRelease(getUpdateRelease());
  }
};

export const CrashReporter = {
  init(): void {
    const { whiteLabel, subdomain } = appCustomization.app;
    const channel = getSetting('environment');
    crashReports.start({
      address: settings.crashReportsUrl,
      environment: channel === 'store' ? 'production' : channel,
      extras: {
        customer: whiteLabel ? subdomain : getSetting('name'),
        internal_version: getSetting('intervalVersion'),
      },
    });
    nameRelease().catch((error: unknown) => console.warn('Failed to set the release', error));
  },

  captureNavigationBreadcrumb(route: RouteReport): void {
    const message = `User navigated to ${route.routeName}`;
    crashReports.addBreadcrumb({ category: 'navigation', message, data: getReportedParameters(route) });
  },

  captureConnectionBreadcrumb(online: boolean): void {
    const message = online ? 'User is online' : 'User is offline';
    crashReports.addBreadcrumb({ category: 'connection', message });
  },

  captureAuthenticationBreadcrumb(message: string): void {
    crashReports.addBreadcrumb({ category: 'authentication', message });
  },

  setUserContext(id: number | string, username: string, subdomain: string): void {
    crashReports.setUser({ id: String(id), username, subdomain });
  },

  resetUserContext: () => crashReports.setUser(null),
  captureMessage: (text: string) => crashReports.captureMessage(text),
  captureException: (error: unknown) => crashReports.captureException(error),

  /** Both exist to test crash reporting end to end. */
  testNativeException: () => crashReports.crash(),
  testJSException(): never {
    throw new Error('This is a test of the error reports');
  },
};
