import { appCustomization } from '#/core/config/appCustomization';
import { getSetting } from '#/core/config/buildSettings';
import { settings } from '#/core/config/settings';
import { getReportedParameters, type RouteReport } from '#/core/services/routeReport';
import { analytics } from '#/platform/analytics';

let isStarted = false;

/** Events logged before `init` are dropped. */
export const Analytics = {
  init(): void {
    const { analyticsStoreKey, analyticsKey, analyticsUrl } = settings;
    const key = getSetting('environment') === 'store' ? analyticsStoreKey : analyticsKey;
    analytics.start({ key, address: analyticsUrl || undefined });
    isStarted = true;
  },

  logEvent(name: string, properties?: Record<string, unknown>): void {
    if (!isStarted) return;
    analytics.logEvent(name, {
      ...properties,
      whitemark: appCustomization.app.whiteLabel,
      intervalVersion: getSetting('intervalVersion'),
    });
  },

  logNavigationEvent: (route: RouteReport) =>
    Analytics.logEvent(`NavigateTo${route.routeName}`, getReportedParameters(route)),

  setUser(id: number | string, username: string, subdomain: string): void {
    analytics.setUser(String(id), { username, subdomain });
  },

  resetUser: () => analytics.setUser(null),
};
