import {
  getActionFromState,
  type getPathFromState,
  type LinkingOptions,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native';

import { isCheckRouteShowing } from '#/core/navigation/afterChecks';
import { toRootRoute, navigationRef } from '#/core/navigation/NavigationService';
import { CHECK_ROUTES, type RootParams, type RouteName, routeParents } from '#/core/navigation/routes';
import { address } from '#/platform/address';
import { getFallbackTitle, isSwitchedOff } from '#/root/navigation/linkedRoutes';

type State = Parameters<typeof getPathFromState>[0];

const focusedRoute = (state: State): State['routes'][number] | undefined => {
  const route = state.routes[state.index ?? state.routes.length - 1];
  return route?.state ? focusedRoute(route.state) : route;
};

const LONGEST_VALUE = 2000;

/** Some params hold URLs with access tokens, which must stay out of the address bar. */
const isAllowedInUrl = (text: string) => text.length <= LONGEST_VALUE && !/[?&]token=/.test(text);

/** Params that hold the URL of a page or video to display. */
const SHOWN_PAGE = ['url', 'uri'];

const parseUrl = (path: string) => new URL(path, 'http://page');

/** An outside link must not make the app display an arbitrary page as if it were its own. */
const readLaunchUrl = () => {
  const path = address.current();
  if (path === null || address.isOwn()) return path;
  const url = parseUrl(path);
  SHOWN_PAGE.forEach(parameter => url.searchParams.delete(parameter));
  return url.pathname + url.search;
};

let launchUrl = readLaunchUrl();

/** Serialises the focused route and its params. */
const toUrl = (state: State): string => {
  const route = focusedRoute(state);
  // Startup still needs to read the launch URL, also after a restart for the writing direction.
  if (!route || route.name === 'Reconnection') return launchUrl ?? '/';
  if (route.name === 'Redirection' && launchUrl !== null) return launchUrl;
  if (route.name === 'SignAttendanceSheet' && route.params && 'parentScreen' in route.params) {
    // The signature's salt must stay out of the history. After a reload, the parent screen reopens the sheet.
    const { routeName, routeParams } = (route.params as RootParams['SignAttendanceSheet']).parentScreen;
    return toUrl({ routes: [{ name: routeName, params: routeParams }] });
  }
  const query = new URLSearchParams();
  for (const [key, value] of Object.entries(route.params ?? {})) {
    const text: string | undefined = JSON.stringify(value);
    if (text && isAllowedInUrl(text)) query.set(key, text);
  }
  return `/${route.name}${query.size > 0 ? `?${query}` : ''}`;
};

const parse = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    // Hand-typed strings don't need JSON quotes.
    return text;
  }
};

const readValue = (name: string, text: string): unknown => {
  const value = parse(text);
  // A title is always a string, even "2024".
  return name === 'title' && typeof value !== 'string' ? text : value;
};

const isOpen = (name: string): name is RouteName => {
  const registered = navigationRef.isReady() ? navigationRef.getRootState()?.routeNames : [];
  return !CHECK_ROUTES.includes(name) && [...Object.keys(routeParents), ...(registered ?? [])].includes(name);
};

/** These routes only show a talk that the community's loading screen has opened. */
const TALK_ROUTES: readonly RouteName[] = ['Talk1', 'Talk2', 'Search'];

/** Parses a URL into its route on top of the tabs. Undefined if the route can't be deep-linked. */
const toState = (path: string): PartialState<NavigationState> | undefined => {
  const { pathname, searchParams } = parseUrl(path);
  const name = pathname.slice(1);
  if (!isOpen(name) || isSwitchedOff(name)) return undefined;
  // The sign-in token is not a route param.
  searchParams.delete('link');
  const params = Object.fromEntries([...searchParams].map(([key, value]) => [key, readValue(key, value)]));
  const title = params.title || getFallbackTitle(name, params);
  const route = toRootRoute(
    TALK_ROUTES.includes(name) ? 'Loading' : name,
    title ? { ...params, title } : params,
  );
  return { routes: route.name === 'Main' ? [route] : [{ name: 'Main' }, route] };
};

/**
 * The navigation state from the URL at page load. Returned once, after startup and the post-sign-in checks.
 */
export const takeLaunchState = () => {
  const state = launchUrl === null ? undefined : toState(launchUrl);
  launchUrl = null;
  return state;
};

/** Syncs the browser's URL and history with navigation. */
export const linking: LinkingOptions<RootParams> = {
  enabled: address.current() !== null,
  prefixes: [],
  getStateFromPath: path => toState(path),
  // Without an action the state is applied as a reset, which a check route refuses.
  getActionFromState: (state, config) =>
    isCheckRouteShowing() ? undefined : getActionFromState(state, config),
  getPathFromState: toUrl,
};
