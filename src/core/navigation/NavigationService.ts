import {
  CommonActions,
  createNavigationContainerRef,
  DrawerActions,
  type NavigationState,
  StackActions,
} from '@react-navigation/native';

import { i18n } from '#/core/i18n/i18n';
import { asAppReset } from '#/core/navigation/checkGate';
import {
  type AppRoutes,
  type RootParams,
  type RouteName,
  routeParents,
  routeTitleKeys,
} from '#/core/navigation/routes';

type Params = Record<string, unknown> | undefined;
type ScreenProps = { route?: { name?: string; params?: object } };

/** A route's params, optional if it needs none. */
type ParamsArguments<Name extends RouteName, More extends unknown[] = []> = undefined extends AppRoutes[Name]
  ? [params?: AppRoutes[Name], ...more: More]
  : [params: AppRoutes[Name], ...more: More];

const MISSING_PROPS_WARNING =
  'Whoops, you forgot to pass the key and screenProps to NavigationService.getParam';

export const navigationRef = createNavigationContainerRef<RootParams>();

let currentScreen: string | undefined;
let currentTalkScreen: string | undefined;

/** Undefined until the community has been opened. */
const getCommunityDrawer = ({ routes }: NavigationState) => {
  const tabs = routes.find(({ name }) => name === 'Main')?.state;
  return tabs?.routes.find(({ name }) => name === 'Forum')?.state;
};

const isDrawerEntry = (entry: unknown) =>
  typeof entry === 'object' && entry !== null && 'type' in entry && entry.type === 'drawer';

/**
 * Converts a nested route to its outermost parent with nested params. A stack or drawer that isn't mounted
 * yet also gets its initial screen below.
 */
export const toRootRoute = (name: RouteName, params: Params): { name: RouteName; params: Params } => {
  const parents = routeParents[name] ?? [];
  return parents.reduceRight<{ name: RouteName; params: Params }>(
    (inner, parent) => ({
      name: parent,
      params: { screen: inner.name, params: inner.params, initial: parent === 'Main', pop: true },
    }),
    { name, params },
  );
};

/** Undefined until the container is ready. */
export const getRoot = () => (navigationRef.isReady() ? navigationRef.getRootState() : undefined);

/** Keeps the root navigator's key, so browser history is preserved. */
const resetRoot = (root: NavigationState, routes: { name: string; params?: object; key?: string }[]) => {
  const action = CommonActions.reset({ ...root, index: routes.length - 1, routes });
  asAppReset(() => navigationRef.dispatch({ ...action, target: root.key }));
};

const reset = (root: NavigationState, name: RouteName, params: Params, key?: string) => {
  if (!routeParents[name]?.includes('Forum')) {
    resetRoot(root, [{ ...toRootRoute(name, params), key }]);
    return;
  }
  // The community opens its first talk after loading; the learner may have navigated away by then.
  const target = getCommunityDrawer(root)?.key;
  const action = CommonActions.reset({ index: 0, routes: [{ name, params, key }] });
  if (target) navigationRef.dispatch({ ...action, target });
};

const show = (root: NavigationState, name: RouteName, params: Params, key?: string) => {
  const isNewInstance = key && !routeParents[name] && !root.routes.some(route => route.key === key);
  if (isNewInstance) {
    resetRoot(root, [...root.routes, { name, params, key }]);
    return;
  }
  const target = toRootRoute(name, params);
  if (target.name === 'Main' && !root.routes.some(route => route.name === 'Main')) {
    // Going back from the tabs must not return to the post-sign-in screens.
    resetRoot(root, [target]);
    return;
  }
  navigationRef.dispatch(CommonActions.navigate(target.name, target.params, { pop: true }));
};

/** Navigation for code outside the component tree, such as sagas. */
export const NavigationService = {
  navigationRef,

  navigate<Name extends RouteName>(
    name: Name,
    ...[params, shouldReset = false, key]: ParamsArguments<Name, [reset?: boolean, key?: string]>
  ) {
    const root = getRoot();
    if (!root) return;
    if (shouldReset) reset(root, name, params, key);
    else show(root, name, params, key);
  },

  goBack() {
    if (navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack();
  },

  /** Removes a screen of the root stack, and leaves those above it open. */
  close(key: string) {
    const target = getRoot()?.key;
    if (target) navigationRef.dispatch({ ...StackActions.pop(), source: key, target });
  },

  replace<Name extends keyof RootParams>(name: Name, ...[params]: ParamsArguments<Name>) {
    if (navigationRef.isReady()) navigationRef.dispatch(StackActions.replace(name, params ?? {}));
  },

  /** Keeps only the tabs below the route, and their state, such as a message being written. */
  resetToMainAndNavigate<Name extends keyof RootParams>(
    name: Name,
    ...[params, key]: ParamsArguments<Name, [key?: string]>
  ) {
    const root = getRoot();
    if (!root) return;
    const tabs = root.routes.find(route => route.name === 'Main') ?? { name: 'Main' };
    resetRoot(root, [tabs, { name, params, key }]);
  },

  popToMainAndNavigate<Name extends keyof RootParams>(
    name: Name,
    ...[params, key]: ParamsArguments<Name, [key?: string]>
  ) {
    const target = getRoot()?.key;
    if (target) navigationRef.dispatch({ ...StackActions.popToTop(), target });
    const root = getRoot();
    if (root) show(root, name, params, key);
  },

  setCurrentScreen(name: string | undefined) {
    currentScreen = name;
  },
  getCurrentScreen: () => currentScreen,

  setCurrentTalkScreen(name: string | undefined) {
    currentTalkScreen = name;
  },
  getCurrentTalkScreen: () => currentTalkScreen,

  /** The screen that the community's drawer shows, even below another tab or page. */
  getCommunityScreen() {
    const root = getRoot();
    const drawer = root && getCommunityDrawer(root);
    return drawer?.routes[drawer.index ?? 0]?.name;
  },

  closeDrawer() {
    if (navigationRef.isReady()) navigationRef.dispatch(DrawerActions.closeDrawer());
  },
  toggleDrawer() {
    if (navigationRef.isReady()) navigationRef.dispatch(DrawerActions.toggleDrawer());
  },
  /** Always false on tablets, where the menu lies beside the talk. */
  isDrawerOpen() {
    const root = getRoot();
    // The drawer has an entry in the history only while it is open.
    return Boolean(root && getCommunityDrawer(root)?.history?.some(isDrawerEntry));
  },

  getParam<Value>(props: ScreenProps | undefined, key: string, defaultValue: Value): Value {
    if (!props || !key) {
      console.warn(MISSING_PROPS_WARNING);
      return defaultValue;
    }
    const value = (props.route?.params as Record<string, Value | null | undefined> | undefined)?.[key];
    return value ?? defaultValue;
  },

  getAllParams(props: ScreenProps | undefined): object {
    if (!props) console.warn(MISSING_PROPS_WARNING);
    return props?.route?.params ?? {};
  },

  getScreenTitle(route: { name: string; params?: object }): string {
    const titleKey = routeTitleKeys[route.name as RouteName];
    if (titleKey) return i18n.t(titleKey);
    const params: { title?: string | null } = route.params ?? {};
    return params.title ?? '';
  },
};
