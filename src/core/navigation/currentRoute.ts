import { getRoot, navigationRef } from '#/core/navigation/NavigationService';
import type { RootParams } from '#/core/navigation/routes';

const getCurrentRoute = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined);

/**
 * Call it before slow work. The returned function tells whether that same screen is on top, so that a late
 * response does not navigate away from another one. A reopened screen counts as a different screen.
 */
export const rememberRoute = () => {
  const key = getCurrentRoute()?.key;
  return () => getCurrentRoute()?.key === key;
};

type OpenRoute<Name extends keyof RootParams> = { key: string; params: RootParams[Name] };

/** The root stack's screens with this name, covered ones included. */
export const findOpenRoutes = <Name extends keyof RootParams>(name: Name) =>
  (getRoot()?.routes ?? []).filter((route): route is typeof route & OpenRoute<Name> => route.name === name);
