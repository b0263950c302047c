import { StackActions } from '@react-navigation/native';

import { debugConfig } from '#/core/config/debugConfig';
import { takeLaunchState } from '#/core/navigation/linking';
import { navigationRef } from '#/core/navigation/NavigationService';
import { CHECK_ROUTES } from '#/core/navigation/routes';

/** The route shown after the post-sign-in checks. */
export const DISPATCH_ROUTE_NAME = debugConfig.ENTRY_SCREEN || 'Main';
export const DISPATCH_ROUTE_PARAMS = debugConfig.ENTRY_PARAMS;

/** In the browser, a route in the launch URL takes precedence. */
export const showEntryRoute = () => {
  const current = navigationRef.isReady() && navigationRef.getCurrentRoute();
  // A push notification may already have opened its screen.
  if (!current || !CHECK_ROUTES.includes(current.name)) return;
  const launched = takeLaunchState();
  if (launched) navigationRef.resetRoot(launched);
  else navigationRef.dispatch(StackActions.replace(DISPATCH_ROUTE_NAME, DISPATCH_ROUTE_PARAMS));
};
