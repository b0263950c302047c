import type {
  getPathFromState,
  LinkingOptions,
  NavigationState,
  PartialState,
} from '@react-navigation/native';

import { fromTheRoot, navigationRef } from '#/core/navigation/NavigationService';
import { CHECK_ROUTES, type RootParams, type RouteName, routeParents } from '#/core/navigation/routes';
import { address } from '#/platform/address';

type State = Parameters<typeof getPathFromState>[0];

const focusedRoute = (state: State): State['routes'][number] | undefined => {
  const route = state.routes[state.index ?? state.routes.length - 1];
  return route?.state ? focusedRoute(route.state) : route;
};

const LONGEST_VALUE = 2000;

/** An access token, which some pages need in theirs, is nothing for an address bar. */
const isForAddress = (text: string) => text.length <= LONGEST_VALUE && !/[?&]token=/.test(text);

/** The focused route with its parameters. */
const toAddress = (state: State) => {
  const route = focusedRoute(state);
  // The start-up still reads the address that the page was opened at.
  if (!route || route.name === 'Reconnection') return address.current() ?? '/';
  const query = new URLSearchParams();
  for (const [key, value] of Object.entries(route.params ?? {})) {
    const text: string | undefined = JSON.stringify(value);
    if (text && isForAddress(text)) query.set(key, text);
  }
  return `/${route.name}${query.size > 0 ? `?${query}` : ''}`;
};

const parse = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    // A text typed by hand needs no quotes.
    return text;
  }
};

const readValue = (name: string, text: string): unknown => {
  const value = parse(text);
  // Headers show it, and "2024" is one, too.
  return name === 'title' && typeof value !== 'string' ? text : value;
};

const isOpen = (name: string): name is RouteName => {
  const registered = navigationRef.isReady() ? navigationRef.getRootState()?.routeNames : [];
  return !CHECK_ROUTES.includes(name) && [...Object.keys(routeParents), ...(registered ?? [])].includes(name);
};

/** These only show a talk that the start of the community has opened. */
const TALK_ROUTES: readonly RouteName[] = ['Talk1', 'Talk2', 'Search'];

/** The parameters that name a page or a film to show. */
const SHOWN_PAGE = ['url', 'uri'];

/** What an address stands for: its route, above the tabs. Nothing where the route is not open to addresses. */
const toState = (path: string, isOwn = true): PartialState<NavigationState> | undefined => {
  const { pathname, searchParams } = new URL(path, 'http://page');
  const name = pathname.slice(1);
  if (!isOpen(name)) return undefined;
  // This one signs a learner in and is no matter of the screen.
  searchParams.delete('link');
  // Whoever sends a link must not choose a page that then looks like a part of the application.
  if (!isOwn) SHOWN_PAGE.forEach(parameter => searchParams.delete(parameter));
  const params = Object.fromEntries([...searchParams].map(([key, value]) => [key, readValue(key, value)]));
  const route = fromTheRoot(TALK_ROUTES.includes(name) ? 'Loading' : name, params);
  return { routes: route.name === 'Main' ? [route] : [{ name: 'Main' }, route] };
};

let launchAddress = address.current();
const isOwnLaunchAddress = address.isOwn();

/**
 * The screens that the page was opened or reloaded at. They are shown once, after the start-up and the checks
 * that the server asks for.
 */
export const takeLaunchState = () => {
  const state = launchAddress === null ? undefined : toState(launchAddress, isOwnLaunchAddress);
  launchAddress = null;
  return state;
};

/** Keeps the browser's address and its back button in step with the screens. */
export const linking: LinkingOptions<RootParams> = {
  enabled: address.current() !== null,
  prefixes: [],
  getStateFromPath: path => toState(path),
  getPathFromState: toAddress,
};
