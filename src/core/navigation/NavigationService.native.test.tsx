/*
 * Drives `NavigationService` through a small tree of real navigators: a root stack holding tabs,
 * which hold a community drawer and a catalog stack. The service and the assertions share
 * `navigationRef`, which `mount` attaches to the container. Moves in the mounted tests run through
 * `go`, which lets timers and renders settle before the state is read. The first and last tests
 * need no navigator, and the exported function at the end is there for the type checker.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { createDrawerNavigator } from '@react-navigation/drawer';
import { NavigationContainer, useRoute } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { navigationRef, NavigationService } from './NavigationService';
import type { CatalogStackParams, CommunityDrawerParams, MainTabParams, RootParams } from './routes';

// `go` relies on this, because `runAllTimersAsync` can advance fake timers only.
jest.useFakeTimers();

/**
 * The params types are the app's own, so a misspelt screen name fails to compile. The nesting
 * below has to match `routeParents`, from which the service builds its nested params.
 */
const Root = createStackNavigator<RootParams>();
const Tabs = createBottomTabNavigator<MainTabParams>();
const Drawer = createDrawerNavigator<CommunityDrawerParams>();
const Catalog = createStackNavigator<CatalogStackParams>();

/**
 * Prints the route as text so that a query can tell instances apart: Training with id 2 shows
 * `Training {"trainingId":2}`, and a route without params shows `{}` after its name.
 */
const Page = () => {
  const { name, params } = useRoute();
  return <Text>{`${name} ${JSON.stringify(params ?? {})}`}</Text>;
};

/**
 * Loading comes first, which makes it the screen shown when Forum is opened without params.
 * `backBehavior="none"` keeps `goBack` from stepping through earlier drawer screens.
 */
const CommunityDrawer = () => (
  <Drawer.Navigator backBehavior="none">
    <Drawer.Screen name="Loading" component={Page} />
    <Drawer.Screen name="Talk1" component={Page} />
    <Drawer.Screen name="Talk2" component={Page} />
    <Drawer.Screen name="Search" component={Page} />
  </Drawer.Navigator>
);

const CatalogScreens = () => (
  <Catalog.Navigator screenOptions={{ animation: 'none' }}>
    <Catalog.Screen name="Catalog" component={Page} />
    <Catalog.Screen name="TrainingsList" component={Page} />
  </Catalog.Navigator>
);

/**
 * Tabs mount when first focused, so the drawer has no state until a test opens Forum. Home is
 * first and therefore the initial tab.
 */
const MainScreen = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="Home" component={Page} />
    <Tabs.Screen name="Forum" component={CommunityDrawer} />
    <Tabs.Screen name="CatalogStack" component={CatalogScreens} />
  </Tabs.Navigator>
);

const mount = () =>
  render(
    <NavigationContainer ref={navigationRef}>
      <Root.Navigator screenOptions={{ animation: 'none' }}>
        <Root.Screen name="Main" component={MainScreen} />
        <Root.Screen name="Training" component={Page} />
        <Root.Screen name="Message" component={Page} />
        <Root.Screen name="Bot" component={Page} />
        <Root.Screen name="Redirection" component={Page} />
      </Root.Navigator>
    </NavigationContainer>,
  );

/**
 * Taking the methods off the object works because they don't use `this`.
 */
const { navigate, goBack, isDrawerOpen } = NavigationService;
/**
 * Awaiting this is required: an assertion made straight after a bare `navigate` could still see
 * the previous state.
 */
const go = (move: () => void) =>
  act(async () => {
    move();
    await jest.runAllTimersAsync();
  });
/**
 * Names run from the bottom of the root stack to the top; nested routes are left out.
 */
const rootRoutes = () => navigationRef.getRootState()?.routes.map(({ name }) => name);
/**
 * The focused route at the deepest level, so a talk is reported instead of Main or Forum.
 */
const current = () => navigationRef.getCurrentRoute();
const talk = (talkId: number) => ({ talkId, boardId: 2, entityId: 1 });

it('does nothing before the navigator is ready', () => {
  // React Navigation reports such an action as an error instead of throwing.
  const error = jest.spyOn(console, 'error').mockImplementation();
  navigate('Bot');
  goBack();
  NavigationService.replace('Bot');
  NavigationService.resetToMainAndNavigate('Bot');
  NavigationService.popToMainAndNavigate('Bot');
  NavigationService.toggleDrawer();
  expect(error).not.toHaveBeenCalled();
});

describe('with the navigator mounted', () => {
  beforeEach(mount);

  // `toRootRoute` wraps the name in its parents' params, and `pop: true` returns to the open Main.
  // That removes Bot from above the tabs instead of adding a second Main.
  it('navigates to a nested route by name from anywhere', async () => {
    await go(() => navigate('Bot'));
    await go(() => navigate('Talk1', talk(7)));
    expect(current()).toMatchObject({ name: 'Talk1', params: talk(7) });
    expect(rootRoutes()).toEqual(['Main']);

    await go(() => navigate('Talk2', talk(8)));
    await go(() => navigate('Home'));
    expect(current()?.name).toBe('Home');
    await go(() => navigate('Talk2', talk(9)));
    expect(current()).toMatchObject({ name: 'Talk2', params: talk(9) });

    // The nested params carry `initial: false` for the catalog stack, which places Catalog below
    // the list even though the stack was not mounted yet. `goBack` then has a screen to return to.
    await go(() => navigate('TrainingsList', { catalogSection: 'favorites' }));
    expect(current()).toMatchObject({ name: 'TrainingsList', params: { catalogSection: 'favorites' } });
    await go(goBack);
    expect(current()?.name).toBe('Catalog');
  });

  it('returns to an open route, unless a new key asks for a second instance', async () => {
    await go(() => navigate('Training', { trainingId: 1 }));
    await go(() => navigate('Bot'));
    // Without a key, the open Training is reused: Bot above it is popped and the id changes from 1
    // to 2.
    await go(() => navigate('Training', { trainingId: 2 }));
    expect(rootRoutes()).toEqual(['Main', 'Training']);
    expect(screen.getByText('Training {"trainingId":2}')).toBeOnTheScreen();

    // No root route has this key yet, so the service appends a route. The second call finds the
    // key in use and navigates by name, which updates the top Training to id 4 and leaves the one
    // below at 2.
    await go(() => navigate('Training', { trainingId: 3 }, false, 'screen-1'));
    expect(rootRoutes()).toEqual(['Main', 'Training', 'Training']);
    await go(() => navigate('Training', { trainingId: 4 }, false, 'screen-1'));
    expect(rootRoutes()).toEqual(['Main', 'Training', 'Training']);
    expect(current()).toMatchObject({ key: 'screen-1', params: { trainingId: 4 } });
    await go(goBack);
    expect(current()?.params).toEqual({ trainingId: 2 });
  });

  it('resets the navigator that owns the route', async () => {
    await go(() => navigate('Talk1', talk(1)));
    // For a community route the reset is sent to the drawer's own key, so the root stack stays as
    // it is.
    await go(() => navigate('Talk2', talk(2), true));
    expect(rootRoutes()).toEqual(['Main']);
    expect(current()).toMatchObject({ name: 'Talk2', params: talk(2) });
    expect(screen.queryByText(/Talk1/)).toBeNull();
    await go(() => navigate('Home'));
    // The drawer is reset while Home is focused. The focus must stay on Home, and the new talk
    // appears once Forum is opened.
    await go(() => navigate('Talk1', talk(3), true));
    expect(current()?.name).toBe('Home');
    await go(() => navigate('Forum'));
    expect(current()).toMatchObject({ name: 'Talk1', params: talk(3) });

    await go(() => navigate('Bot', undefined, true));
    expect(rootRoutes()).toEqual(['Bot']);
    // Bot is now the sole root route, so `canGoBack` is false and nothing happens. The next reset
    // finds no drawer, as Main is gone, and is dropped too.
    await go(goBack);
    await go(() => navigate('Talk1', talk(4), true));
    expect(current()?.name).toBe('Bot');
  });

  it('switches between talks, also from a screen above the tabs', async () => {
    // Opens the community first, because resetting to a talk does nothing while the drawer is not
    // mounted.
    await go(() => navigate('Loading'));
    await go(() => navigate('Talk1', talk(1), true));
    await go(NavigationService.toggleDrawer);
    expect(isDrawerOpen()).toBe(true);
    await go(() => navigate('Talk2', talk(2)));
    expect(isDrawerOpen()).toBe(false);
    // Talk1 stays mounted behind Talk2 with its params. The query needs `includeHiddenElements` to
    // find it, and would throw if it had been unmounted.
    expect(screen.getByText(/Talk1 .*"talkId":1/, { includeHiddenElements: true })).not.toBeVisible();

    await go(NavigationService.toggleDrawer);
    await go(NavigationService.closeDrawer);
    expect(isDrawerOpen()).toBe(false);
    await go(() => navigate('Search', talk(2)));
    await go(() => navigate('Talk1', talk(2)));
    await go(() => navigate('Message', { messageId: 1 }));
    await go(() => navigate('Loading', talk(3)));
    expect(current()).toMatchObject({ name: 'Loading', params: talk(3) });
    expect(rootRoutes()).toEqual(['Main']);
  });

  it('drops the post-sign-in screens from below the tabs', async () => {
    await go(() => navigate('Redirection', undefined, true));
    // Main is not in the root stack here, so `show` resets to it. A plain navigate would leave
    // Redirection underneath, within reach of the back button.
    await go(() => navigate('Forum'));
    expect(rootRoutes()).toEqual(['Main']);
    expect(current()?.name).toBe('Loading');
  });

  it('puts the tabs below a route opened from outside', async () => {
    await go(() => navigate('Message', { messageId: 1 }));
    await go(() => navigate('CatalogStack'));
    await go(() => navigate('Bot'));
    // Taken while the catalog tab is selected, so the comparison below also covers nested tab
    // state.
    const tabs = navigationRef.getRootState()?.routes[0];
    await go(() => NavigationService.resetToMainAndNavigate('Message', { messageId: 2 }, 'screen-2'));
    expect(rootRoutes()).toEqual(['Main', 'Message']);
    // The tabs keep their state, and with it a message that is being written.
    expect(navigationRef.getRootState()?.routes[0]).toEqual(tabs);
    expect(current()).toMatchObject({ key: 'screen-2', params: { messageId: 2 } });

    await go(() => NavigationService.replace('Bot'));
    expect(rootRoutes()).toEqual(['Main', 'Bot']);
    await go(() => navigate('Training', { trainingId: 1 }));
    // The stack is Main, Bot, Training before this call. Popping to the top first removes Bot;
    // navigating alone would return to the open Training and keep Bot below it.
    await go(() => NavigationService.popToMainAndNavigate('Training', { trainingId: 2 }));
    expect(rootRoutes()).toEqual(['Main', 'Training']);
    expect(current()?.params).toEqual({ trainingId: 2 });
    await go(goBack);
    expect(current()?.name).toBe('Catalog');

    await go(() => navigate('Redirection', undefined, true));
    // With no Main to keep, the service puts a fresh one below the message, which is why going
    // back shows Home and not the catalog tab.
    await go(() => NavigationService.resetToMainAndNavigate('Message', { messageId: 3 }));
    await go(goBack);
    expect(current()?.name).toBe('Home');
  });
});

it("reads a screen's params and title", () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  // Null counts as missing and gives the default, while an empty string and 0 are real values and
  // are returned.
  const props = { route: { name: 'Training', params: { trainingId: null, title: '', position: 0 } } };
  const { getParam, getAllParams, getScreenTitle } = NavigationService;
  expect(getParam(props, 'trainingId', -1)).toBe(-1);
  expect(getParam(props, 'position', -1)).toBe(0);
  expect(getParam(props, 'title', 'none')).toBe('');
  expect(warn).not.toHaveBeenCalled();
  expect(getParam(undefined, 'title', 'none')).toBe('none');
  expect(getParam(props, '', 'none')).toBe('none');
  expect(getAllParams(undefined)).toEqual({});
  // One warning each for the missing props, the empty key and `getAllParams` without props.
  expect(warn).toHaveBeenCalledTimes(3);

  // A route with an entry in `routeTitleKeys` ignores its `title` param; the others use the param,
  // or an empty string without one.
  expect(getScreenTitle({ name: 'Settings', params: { title: 'Mine' } })).toBe('Settings');
  expect(getScreenTitle({ name: 'Training', params: { title: 'Boots' } })).toBe('Boots');
  expect(getScreenTitle({ name: 'Training' })).toBe('');
});

/** Type-level test: these calls must fail to compile. */
export const wrongNavigations = () => {
  // @ts-expect-error There is no such route.
  navigate('Nowhere');
  // @ts-expect-error The training is missing.
  navigate('Training');
  // @ts-expect-error The number is passed as a string.
  navigate('Message', { messageId: '1' });
  // @ts-expect-error A tab is not a root route.
  NavigationService.resetToMainAndNavigate('Home');
};
