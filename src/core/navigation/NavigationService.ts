import {
  CommonActions,
  createNavigationContainerRef,
  DrawerActions,
  type NavigationState,
  StackActions,
} from '@react-navigation/native';

import { i18n } from '#/core/i18n/i18n';
import {
  type AppRoutes,
  type RootParams,
  type RouteName,
  routeParents,
  routeTitleKeys,
} from '#/core/navigation/routes';

type Params = Record<string, unknown> | undefined;
type ScreenProps = { route?: { name?: string; params?: object } };

/** The parameters of a route, left out where the route needs none. */
type ParamsArguments<Name extends RouteName, More extends unknown[] = []> = undefined extends AppRoutes[Name]
  ? [params?: AppRoutes[Name], ...more: More]
  : [params: AppRoutes[Name], ...more: More];

const MISSING_PROPS_WARNING =
  'Whoops, you forgot to pass the key and screenProps to NavigationService.getParam';

export const navigationRef = createNavigationContainerRef<RootParams>();

let currentScreen: string | undefined;
let currentTalkScreen: string | undefined;

/** Absent until the community has been shown. */
const getCommunityDrawer = ({ routes }: NavigationState) => {
  const tabs = routes.find(({ name }) => name === 'Main')?.state;
  return tabs?.routes.find(({ name }) => name === 'Forum')?.state;
};

/**
 * A nested route as its outermost parent and the parameters that lead from there to it. A stack or drawer that
 * was not shown before also gets its own first screen below.
 */
export const fromTheRoot = (name: RouteName, params: Params): { name: RouteName; params: Params } => {
  const parents = routeParents[name] ?? [];
  return parents.reduceRight<{ name: RouteName; params: Params }>(
    (inner, parent) => ({
      name: parent,
      params: { screen: inner.name, params: inner.params, initial: parent === 'Main', pop: true },
    }),
    { name, params },
  );
};

/** Absent until the container is ready. */
const getRoot = () => (navigationRef.isReady() ? navigationRef.getRootState() : undefined);

/** The root stays the same navigator, so that the browser's history goes on. */
const resetRoot = (root: NavigationState, routes: { name: string; params?: object; key?: string }[]) => {
  const action = CommonActions.reset({ ...root, index: routes.length - 1, routes });
  navigationRef.dispatch({ ...action, target: root.key });
};

const reset = (root: NavigationState, name: RouteName, params: Params, key?: string) => {
  if (!routeParents[name]?.includes('Forum')) {
    resetRoot(root, [{ ...fromTheRoot(name, params), key }]);
    return;
  }
  // The community opens its first talk when it has started; the learner may have left it by then.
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
  const target = fromTheRoot(name, params);
  if (target.name === 'Main' && !root.routes.some(route => route.name === 'Main')) {
    // Nothing leads back from the tabs to what a sign-in shows before them.
    resetRoot(root, [target]);
    return;
  }
  navigationRef.dispatch(CommonActions.navigate(target.name, target.params, { pop: true }));
};

/** The one handle through which code outside the screen tree moves between screens. */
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

  replace<Name extends keyof RootParams>(name: Name, ...[params]: ParamsArguments<Name>) {
    if (navigationRef.isReady()) navigationRef.dispatch(StackActions.replace(name, params ?? {}));
  },

  /** Leaves "Main" below the route, so that going back lands on the tabs. */
  resetToMainAndNavigate<Name extends keyof RootParams>(
    name: Name,
    ...[params, key]: ParamsArguments<Name, [key?: string]>
  ) {
    const root = getRoot();
    if (root) resetRoot(root, [{ name: 'Main' }, { name, params, key }]);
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

  closeDrawer() {
    if (navigationRef.isReady()) navigationRef.dispatch(DrawerActions.closeDrawer());
  },
  toggleDrawer() {
    if (navigationRef.isReady()) navigationRef.dispatch(DrawerActions.toggleDrawer());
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

  getRouteName: (props: ScreenProps | undefined) => props?.route?.name ?? '',

  getScreenTitle(route: { name: string; params?: object }): string {
    const titleKey = routeTitleKeys[route.name as RouteName];
    if (titleKey) return i18n.t(titleKey);
    const params: { title?: string | null } = route.params ?? {};
    return params.title ?? '';
  },
};
