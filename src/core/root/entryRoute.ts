import { StackActions } from '@react-navigation/native';

import { debugConfig } from '#/core/config/debugConfig';
import { takeLaunchRoute } from '#/core/navigation/linking';
import { navigationRef, NavigationService } from '#/core/navigation/NavigationService';
import { type RouteName, routeParents } from '#/core/navigation/routes';
import { signedInScreens } from '#/core/root/screens';

/** Where a sign-in leads once nothing more is asked of the learner. */
export const DISPATCH_ROUTE_NAME = debugConfig.ENTRY_SCREEN || 'Main';
export const DISPATCH_ROUTE_PARAMS = debugConfig.ENTRY_PARAMS;

const CHECKS: readonly RouteName[] = ['Redirection', 'PasswordChange', 'TermsOfUse', 'Main'];

const isOpenToAddresses = (name: string): name is RouteName =>
  (name in routeParents || signedInScreens.some(screen => screen.name === name)) &&
  !CHECKS.some(check => check === name);

/** In a browser the page may have been opened at a route of its own; that one is shown first. */
export const showEntryRoute = () => {
  const launched = takeLaunchRoute();
  if (launched && isOpenToAddresses(launched.name)) {
    NavigationService.openFromOutside(launched.name, launched.params);
    return;
  }
  if (!navigationRef.isReady()) return;
  navigationRef.dispatch(StackActions.replace(DISPATCH_ROUTE_NAME, DISPATCH_ROUTE_PARAMS));
};
