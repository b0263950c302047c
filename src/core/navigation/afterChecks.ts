import { navigationRef } from '#/core/navigation/NavigationService';
import { CHECK_ROUTES } from '#/core/navigation/routes';
import { rememberSession } from '#/core/session/AuthSession';

export const isCheckRouteShowing = () =>
  navigationRef.isReady() && CHECK_ROUTES.includes(navigationRef.getCurrentRoute()?.name ?? '');

let postponed: (() => void) | undefined;

/** Opens a screen now, or once the sign-in checks are over. Only the latest postponed one opens. */
export const openAfterChecks = (open: () => void) => {
  if (!isCheckRouteShowing()) return open();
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
