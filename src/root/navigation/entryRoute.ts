import { StackActions } from '@react-navigation/native';

import { debugConfig } from '#/core/config/debugConfig';
import { takeLaunchState } from '#/core/navigation/linking';
import { navigationRef } from '#/core/navigation/NavigationService';
import { CHECK_ROUTES } from '#/core/navigation/routes';

/** Where a sign-in leads once nothing more is asked of the learner. */
export const DISPATCH_ROUTE_NAME = debugConfig.ENTRY_SCREEN || 'Main';
export const DISPATCH_ROUTE_PARAMS = debugConfig.ENTRY_PARAMS;

/** In a browser the page may have been opened at a route of its own; that one is shown first. */
export const showEntryRoute = () => {
  const current = navigationRef.isReady() && navigationRef.getCurrentRoute();
  // A push message may have opened its screen meanwhile.
  if (!current || !CHECK_ROUTES.includes(current.name)) return;
  const launched = takeLaunchState();
  if (launched) navigationRef.resetRoot(launched);
  else navigationRef.dispatch(StackActions.replace(DISPATCH_ROUTE_NAME, DISPATCH_ROUTE_PARAMS));
};
