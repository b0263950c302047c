import type {
  getPathFromState,
  LinkingOptions,
  NavigationState,
  PartialState,
} from '@react-navigation/native';

import type { RootParams } from '#/core/navigation/routes';
import { address } from '#/platform/address';

type State = NavigationState | PartialState<NavigationState>;
type LaunchRoute = { name: string; params: Record<string, string | number | boolean> };

const focusedRoute = (state: State): State['routes'][number] | undefined => {
  const route = state.routes[state.index ?? state.routes.length - 1];
  return route?.state ? focusedRoute(route.state) : route;
};

/** The focused route and those of its parameters that a person could type. */
const toAddress: typeof getPathFromState = state => {
  const route = focusedRoute(state as State);
  if (!route) return '/';
  const query = new URLSearchParams();
  for (const [key, value] of Object.entries(route.params ?? {})) {
    if (['string', 'number', 'boolean'].includes(typeof value)) query.set(key, JSON.stringify(value));
  }
  return `/${route.name}${query.size > 0 ? `?${query}` : ''}`;
};

const readValue = (text: string) => {
  try {
    const value: unknown = JSON.parse(text);
    if (typeof value === 'number' || typeof value === 'boolean' || typeof value === 'string') return value;
  } catch {
    // A text typed by hand needs no quotes.
  }
  return text;
};

const readAddress = (): LaunchRoute | undefined => {
  const [path = '', query = ''] = (address.current() ?? '').split('?');
  const name = path.replace(/^\/+|\/+$/g, '');
  if (!name) return undefined;
  const params = Object.fromEntries(
    [...new URLSearchParams(query)].map(([key, value]) => [key, readValue(value)]),
  );
  return { name, params };
};

let launchRoute = readAddress();

/**
 * The route that the page was opened or reloaded at. It is shown once, after the start-up and the checks
 * that the server asks for.
 */
export const takeLaunchRoute = () => {
  const route = launchRoute;
  launchRoute = undefined;
  return route;
};

/** Keeps the browser's address and its back button in step with the screens. */
export const linking: LinkingOptions<RootParams> = {
  enabled: address.current() !== null,
  prefixes: [],
  getStateFromPath: () => undefined,
  getPathFromState: toAddress,
};
