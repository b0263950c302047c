import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import { NavigationService } from '#/core/navigation/NavigationService';
import { storeConnectionState } from '#/core/store/connection';

import { Reply } from '../../../sandbox/http/reply';
import { renderNavigator } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import { refreshNotifications } from './actions';

const sandbox = startTestSandbox();

it('is an error offline until it has been fetched once; a failed refresh keeps it', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { store, open, toasts } = renderNavigator(await startSignedIn());
  store.dispatch(storeConnectionState(false));
  await open('Notifications');
  const retry = await screen.findByRole('button', { name: 'Retry' });
  store.dispatch(storeConnectionState(true));
  fireEvent.press(retry);
  await screen.findByText('Boot fitting workshop');

  NavigationService.goBack();
  store.dispatch(storeConnectionState(false));
  await open('Notifications');
  await screen.findByText('Boot fitting workshop');
  expect(sandbox.control.requests('/notifications')).toHaveLength(1);

  sandbox.control.disturb({ path: '/notifications', drop: true });
  store.dispatch(refreshNotifications());
  await waitFor(() => expect(toasts).toEqual([expect.stringMatching(/went wrong/)]));
  screen.getByText('Boot fitting workshop');
});

it('neither waits for an earlier request when reopened nor shows its response', async () => {
  const { open, run } = renderNavigator(await startSignedIn());
  const release = sandbox.control.hold({
    path: '/notifications',
    reply: new Reply('[]', 'application/json'),
  });
  await open('Notifications');
  await waitFor(() => expect(sandbox.control.requests('/notifications')).toHaveLength(1));
  NavigationService.goBack();
  await open('Notifications');
  await screen.findByText('Boot fitting workshop');
  release();
  // A round trip, in which the earlier response could arrive.
  await run(() => api.get('/notifications/getCurrentUserNotifications')).result;
  screen.getByText('Boot fitting workshop');
});
