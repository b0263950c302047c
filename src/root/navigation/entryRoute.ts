import { StackActions } from '@react-navigation/native';

import { debugConfig } from '#/core/config/debugConfig';
import { isCheckRouteShowing, openPostponedScreen } from '#/core/navigation/afterChecks';
import { asAppReset } from '#/core/navigation/checkGate';
import { navigationRef, NavigationService } from '#/core/navigation/NavigationService';
import { takeLaunchState } from '#/root/navigation/linking';

/** The route shown after the post-sign-in checks. */
const DISPATCH_ROUTE_NAME = debugConfig.ENTRY_SCREEN || 'Main';
const DISPATCH_ROUTE_PARAMS = debugConfig.ENTRY_PARAMS;

/** In the browser, a route in the launch URL takes precedence. */
export const showEntryRoute = () => {
  if (!isCheckRouteShowing()) return;
  const launched = takeLaunchState();
  if (launched) asAppReset(() => navigationRef.resetRoot(launched));
  else navigationRef.dispatch(StackActions.replace(DISPATCH_ROUTE_NAME, DISPATCH_ROUTE_PARAMS));
  openPostponedScreen();
};

/** When one session directly replaces another, the navigator stays in its group and would skip the checks. */
export const restartChecks = () => {
  if (navigationRef.isReady() && navigationRef.getRootState()?.routeNames.includes('Redirection')) {
    NavigationService.navigate('Redirection', undefined, true);
  }
};
