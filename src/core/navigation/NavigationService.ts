import {
  CommonActions,
  createNavigationContainerRef,
  DrawerActions,
  type NavigationState,
  type PartialState,
  StackActions,
} from '@react-navigation/native';

import i18n from '#/core/i18n/i18n';
import {
  type AppRoutes,
  type RootParams,
  type RouteName,
  routeParents,
  routeTitleKeys,
} from '#/core/navigation/routes';

type Params = Record<string, unknown> | undefined;
type ScreenProps = { route?: { name?: string; params?: object } };
type AnyState = NavigationState | PartialState<NavigationState>;

/** The parameters of a route, left out where the route needs none. */
type ParamsArguments<Name extends RouteName, More extends unknown[] = []> = undefined extends AppRoutes[Name]
  ? [params?: AppRoutes[Name], ...more: More]
  : [params: AppRoutes[Name], ...more: More];

const MISSING_PROPS_WARNING =
  'Whoops, you forgot to pass the key and screenProps to NavigationService.getParam';

export const navigationRef = createNavigationContainerRef<RootParams>();

let currentScreen: string | undefined;
let currentTalkScreen: string | undefined;

/** The navigator that holds routes of this name, searched from the outside in. */
const findNavigator = (name: string, state: AnyState | undefined): AnyState | undefined => {
  if (!state) return undefined;
  if (state.routeNames?.includes(name)) return state;
  for (const route of state.routes) {
    const found = findNavigator(name, route.state);
    if (found) return found;
  }
  return undefined;
};

/** A nested route as its outermost parent and the parameters that lead from there to it. */
const fromTheRoot = (name: RouteName, params: Params): { name: RouteName; params: Params } => {
  const parents = routeParents[name] ?? [];
  return [...parents]
    .reverse()
    .reduce<{ name: RouteName; params: Params }>(
      (inner, parent) => ({ name: parent, params: { screen: inner.name, params: inner.params, pop: true } }),
      { name, params },
    );
};

const rootKey = () => navigationRef.getRootState()?.key;

const resetRoot = (routes: { name: string; params?: object; key?: string }[]) => {
  navigationRef.dispatch({ ...CommonActions.reset({ index: routes.length - 1, routes }), target: rootKey() });
};

const reset = (name: RouteName, params: Params, key?: string) => {
  const owner = findNavigator(name, navigationRef.getRootState());
  if (owner?.type === 'drawer') {
    const route = { name, params, key };
    navigationRef.dispatch({ ...CommonActions.reset({ index: 0, routes: [route] }), target: owner.key });
    return;
  }
  resetRoot([{ ...fromTheRoot(name, params), key }]);
};

const show = (name: RouteName, params: Params, key?: string) => {
  const rootRoutes = navigationRef.getRootState()?.routes ?? [];
  const asksForNewInstance = key && !routeParents[name] && !rootRoutes.some(route => route.key === key);
  if (asksForNewInstance) {
    resetRoot([...rootRoutes, { name, params, key }]);
    return;
  }
  navigationRef.dispatch(CommonActions.navigate({ ...fromTheRoot(name, params), pop: true }));
};

const isReady = () => navigationRef.isReady();

/** The one handle through which code outside the screen tree moves between screens. */
export const NavigationService = {
  navigationRef,

  navigate<Name extends RouteName>(
    name: Name,
    ...[params, shouldReset = false, key]: ParamsArguments<Name, [reset?: boolean, key?: string]>
  ) {
    if (!isReady()) return;
    if (shouldReset) reset(name, params, key);
    else show(name, params, key);
  },

  goBack() {
    if (isReady() && navigationRef.canGoBack()) navigationRef.goBack();
  },

  replace<Name extends keyof RootParams>(name: Name, ...[params]: ParamsArguments<Name>) {
    if (isReady()) navigationRef.dispatch(StackActions.replace(name, params ?? {}));
  },

  /** Leaves "Main" below the route, so that going back lands on the tabs. */
  resetToMainAndNavigate<Name extends keyof RootParams>(
    name: Name,
    ...[params, key]: ParamsArguments<Name, [key?: string]>
  ) {
    if (isReady()) resetRoot([{ name: 'Main' }, { name, params, key }]);
  },

  /** Opens a route whose name and parameters came from outside, such as the browser's address. */
  openFromOutside(name: RouteName, params: Params) {
    if (!isReady()) return;
    const target = fromTheRoot(name, params);
    resetRoot(target.name === 'Main' ? [target] : [{ name: 'Main' }, target]);
  },

  popToMainAndNavigate<Name extends keyof RootParams>(
    name: Name,
    ...[params, key]: ParamsArguments<Name, [key?: string]>
  ) {
    if (!isReady()) return;
    navigationRef.dispatch({ ...StackActions.popToTop(), target: rootKey() });
    show(name, params, key);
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
    if (isReady()) navigationRef.dispatch(DrawerActions.closeDrawer());
  },
  toggleDrawer() {
    if (isReady()) navigationRef.dispatch(DrawerActions.toggleDrawer());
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
