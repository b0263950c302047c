import { act, screen } from '@testing-library/react-native';

import { storeConnectionState } from '#/core/store/connection';

import { renderNavigator } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';

startTestSandbox();

it('fetches a tab that was never loaded once there is a connection, and keeps it offline', async () => {
  const app = await startSignedIn();
  const setConnected = (isConnected: boolean) =>
    act(() => void app.store.dispatch(storeConnectionState(isConnected)));
  app.store.dispatch(storeConnectionState(false));
  const { open } = renderNavigator(app);
  await open('MyTrainings');
  expect(screen.getByText('No Internet connection')).toBeTruthy();

  setConnected(true);
  await screen.findByText('Fitting a boot');
  setConnected(false);
  expect(screen.getByText('Fitting a boot')).toBeTruthy();
});
