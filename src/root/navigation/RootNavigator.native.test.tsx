import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';

import { NavigationService } from '#/core/navigation/NavigationService';
import type { RootParams } from '#/core/navigation/routes';
import { Analytics } from '#/core/services/Analytics';
import { CrashReporter } from '#/core/services/CrashReporter';
import { handleSelectedNotification } from '#/core/services/NotificationServiceRoutes';
import { clearStore, dispatchLogin, storeTokens } from '#/core/session/authActions';
import { storeFlag } from '#/core/store/flags';
import { OrientationService } from '#/kit/theme/OrientationService';

import { startStore } from '../../../tests/unit/runningStore';
import { restartChecks, showEntryRoute } from './entryRoute';
import { RootNavigator } from './RootNavigator';

jest.mock('#/root/navigation/screens', () => mockScreens());
jest.mock('#/root/navigation/signedInScreens', () => jest.requireMock('#/root/navigation/screens'));
jest.useFakeTimers();

/** A few stub routes from each group. */
function mockScreens() {
  const Stack = createStackNavigator<RootParams>();
  const Page = () => <Text>A page</Text>;
  const Broken = () => {
    throw new Error('A bug');
  };
  return {
    Stack,
    get startUpScreens() {
      return <Stack.Screen name="Reconnection" component={Page} />;
    },
    get signedInScreens() {
      return (
        <Stack.Group screenOptions={{ animation: 'none' }}>
          <Stack.Screen name="Redirection" component={Page} />
          <Stack.Screen name="Main" component={Page} />
          <Stack.Screen name="Training" component={Page} />
          <Stack.Screen name="Step" component={Page} />
          <Stack.Screen name="Bot" component={Broken} />
          <Stack.Screen name="Settings" component={Page} />
          <Stack.Screen name="MyTrainings" component={Page} options={{ headerRight: () => <Broken /> }} />
        </Stack.Group>
      );
    },
    get signedOutScreens() {
      return <Stack.Screen name="Login" component={Page} />;
    },
  };
}

const breadcrumb = jest.spyOn(CrashReporter, 'captureNavigationBreadcrumb').mockImplementation();
const event = jest.spyOn(Analytics, 'logNavigationEvent').mockImplementation();
const orientation = jest.spyOn(OrientationService, 'onScreenChanged').mockImplementation();

const { navigate, goBack, navigationRef, getCurrentScreen } = NavigationService;
const go = (move: () => void) =>
  act(async () => {
    move();
    await jest.runAllTimersAsync();
  });
const reports = () => event.mock.calls.map(([route]) => route.routeName);

const mount = (areFontsLoading = false) => {
  const { store, sent } = startStore();
  render(<RootNavigator areFontsLoading={areFontsLoading} />, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const isStarting = (value: boolean) => go(() => store.dispatch(storeFlag('APP_DISPATCH_LOADING', value)));
  const signIn = () => go(() => store.dispatch(storeTokens({ accessToken: 'a', refreshToken: 'r' })));
  const signOut = () => go(() => store.dispatch(clearStore()));
  return { sent, isStarting, signIn, signOut };
};

beforeEach(() => jest.clearAllMocks());

it('runs startup once and switches screens on sign-in and sign-out', async () => {
  const { sent, isStarting, signIn, signOut } = mount();
  expect(sent(dispatchLogin)).toHaveLength(1);
  expect(getCurrentScreen()).toBe('Reconnection');
  expect(reports()).toEqual([]);

  await isStarting(false);
  expect(getCurrentScreen()).toBe('Login');
  await signIn();
  expect(getCurrentScreen()).toBe('Redirection');
  await go(() => navigate('Training', { trainingId: 1 }));
  await signOut();
  expect(navigationRef.getRootState()?.routes).toMatchObject([{ name: 'Login' }]);
  expect(reports()).toEqual(['Login', 'Redirection', 'Training', 'Login']);
  expect(sent(dispatchLogin)).toHaveLength(1);
});

it('runs startup while the fonts load, and shows the next screen only after both', async () => {
  const { sent, isStarting } = mount(true);
  expect(sent(dispatchLogin)).toHaveLength(1);
  await isStarting(false);
  expect(getCurrentScreen()).toBe('Reconnection');

  screen.rerender(<RootNavigator areFontsLoading={false} />);
  await go(() => {});
  expect(getCurrentScreen()).toBe('Login');
});

it('reports each screen change once, and sets the title', async () => {
  const { isStarting, signIn } = mount();
  await signIn();
  await isStarting(false);
  jest.clearAllMocks();

  await go(() => navigate('Training', { trainingId: 1, title: 'Boots' }));
  expect(screen.getByText('BOOTS')).toBeOnTheScreen();
  await go(() => navigate('Training', { trainingId: 2 }));
  await go(() => navigate('Step', { trainingId: 2, stepId: 3, stepType: 'quiz' }));
  await go(goBack);
  expect(reports()).toEqual(['Training', 'Step', 'Training']);
  expect(breadcrumb).toHaveBeenLastCalledWith({ routeName: 'Training', params: { trainingId: 2 } });
  expect(orientation.mock.calls).toEqual([['Training'], ['Step'], ['Training']]);

  await go(() => navigate('Settings'));
  expect(screen.getByText('SETTINGS')).toBeOnTheScreen();
});

it('goes from the checks to the tabs, unless another screen was opened meanwhile', async () => {
  const { isStarting, signIn } = mount();
  await signIn();
  await isStarting(false);
  await go(showEntryRoute);
  expect(navigationRef.getRootState()?.routes).toMatchObject([{ name: 'Main' }]);

  await go(() => NavigationService.resetToMainAndNavigate('Training', { trainingId: 1 }));
  await go(showEntryRoute);
  expect(getCurrentScreen()).toBe('Training');
});

it('opens no history entry during the checks', async () => {
  const { isStarting, signIn } = mount();
  await signIn();
  await isStarting(false);
  await go(() => navigationRef.resetRoot({ routes: [{ name: 'Main' }] }));
  expect(getCurrentScreen()).toBe('Redirection');
  await go(showEntryRoute);
  await go(restartChecks);
  expect(navigationRef.getRootState()?.routes).toMatchObject([{ name: 'Redirection' }]);
});

it.each(['Reconnection', 'Redirection'])(
  'opens a notification tapped on %s after the checks',
  async route => {
    const { isStarting, signIn } = mount(route === 'Reconnection');
    await signIn();
    await isStarting(false);
    expect(getCurrentScreen()).toBe(route);
    await go(() =>
      handleSelectedNotification({ type: 'training_subscription', title: 'Boots', trainingId: 1 }),
    );
    screen.rerender(<RootNavigator />);
    await go(() => {});
    expect(getCurrentScreen()).toBe('Redirection');

    await go(showEntryRoute);
    expect(navigationRef.getRootState()?.routes).toMatchObject([{ name: 'Main' }, { name: 'Training' }]);
  },
);

it('shows the error view with a way back in place of a screen that throws, and reports the error', async () => {
  const logError = jest.spyOn(console, 'error').mockImplementation();
  const report = jest.spyOn(CrashReporter, 'captureException').mockImplementation();
  const { isStarting, signIn } = mount();
  await signIn();
  await isStarting(false);
  await go(showEntryRoute);
  await go(() => navigate('Bot'));
  expect(screen.getByText(/Something went wrong/)).toBeOnTheScreen();
  await go(() => fireEvent.press(screen.getByText(/^Back$/i)));
  expect(getCurrentScreen()).toBe('Main');
  expect(report.mock.calls).toEqual([[new Error('A bug')]]);
  logError.mockRestore();
});

it('keeps the screen and its back button when the header throws', async () => {
  const logError = jest.spyOn(console, 'error').mockImplementation();
  const report = jest.spyOn(CrashReporter, 'captureException').mockImplementation();
  const { isStarting, signIn } = mount();
  await signIn();
  await isStarting(false);
  await go(showEntryRoute);
  await go(() => navigate('MyTrainings'));
  expect(screen.getByText('A page')).toBeOnTheScreen();
  await go(() => fireEvent.press(screen.getByRole('button', { name: 'Back' })));
  expect(getCurrentScreen()).toBe('Main');
  expect(report.mock.calls).toEqual([[new Error('A bug')]]);
  logError.mockRestore();
});
