import { navigationRef } from '#/core/navigation/NavigationService';
import { CHECK_ROUTES } from '#/core/navigation/routes';
import { rememberSession } from '#/core/session/AuthSession';

const isShowing = (routes: readonly string[]) =>
  navigationRef.isReady() && routes.includes(navigationRef.getCurrentRoute()?.name ?? '');

export const isCheckRouteShowing = () => isShowing(CHECK_ROUTES);

let postponed: (() => void) | undefined;

/** Opens a screen now, or once start-up and the sign-in checks are over. Only the latest postponed one opens. */
export const openAfterChecks = (open: () => void) => {
  if (!isShowing(['Reconnection', ...CHECK_ROUTES])) return open();
  const isSameSession = rememberSession();
  postponed = () => {
    if (isSameSession()) open();
  };
};

export const openPostponedScreen = () => {
  const open = postponed;
  postponed = undefined;
  open?.();
};
