import { navigationRef } from '#/core/navigation/NavigationService';
import type { RouteName } from '#/core/navigation/routes';

const getCurrentRoute = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined);

/**
 * Call it before slow work. The returned function tells whether that same screen is on top, so that a late
 * response does not navigate away from another one. A reopened screen counts as a different screen.
 */
export const rememberRoute = () => {
  const key = getCurrentRoute()?.key;
  return () => getCurrentRoute()?.key === key;
};

export const isRouteOnTop = (...names: RouteName[]) => names.some(name => name === getCurrentRoute()?.name);
