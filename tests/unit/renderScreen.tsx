import { act, render } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { NavigationService } from '#/core/navigation/NavigationService';
import type { RouteName } from '#/core/navigation/routes';
import { ToastService } from '#/core/services/ToastService';
import { DialogHost } from '#/kit/dialogs/DialogHost';
import { RootNavigator } from '#/root/navigation/RootNavigator';

import { startSignedIn } from './signedIn';

type Running = Awaited<ReturnType<typeof startSignedIn>>;

const SAFE_AREA = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};

/** Renders the real navigator on a store from `startSignedIn`. `open` shows a route; `toasts` collects texts. */
export const renderNavigator = (running: Running) => {
  // Sagas update the screens between the steps of a test, outside `act`.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  const toasts: string[] = [];
  ToastService.setToastReference({ show: ({ text }) => toasts.push(text) });
  render(
    <SafeAreaProvider initialMetrics={SAFE_AREA}>
      <Provider store={running.store}>
        <RootNavigator />
        <DialogHost />
      </Provider>
    </SafeAreaProvider>,
  );
  return {
    ...running,
    toasts,
    open: <Name extends RouteName>(...route: Parameters<typeof NavigationService.navigate<Name>>) =>
      act(async () => NavigationService.navigate<Name>(...route)),
    currentRoute: () => NavigationService.navigationRef.getCurrentRoute(),
  };
};

/** Signs the sample learner in and opens a route, with the real store, sagas and navigator. */
export const renderScreen = async <Name extends RouteName>(
  ...route: Parameters<typeof NavigationService.navigate<Name>>
) => {
  const app = renderNavigator(await startSignedIn());
  await app.open<Name>(...route);
  return app;
};
