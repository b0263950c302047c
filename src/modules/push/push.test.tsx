/*
 * Tests the push module against a sandbox backend and a running store. The first group follows the
 * device token through sign-in, startup and sign-out, the second checks which messages are shown
 * or opened, and the last test mounts the listener component. Most tests run a saga directly and
 * await its `result`, or dispatch an action and wait for its effect. Calls to the device's
 * notification system are replaced by spies, whose counts are reset before each test.
 */
import { render, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { storeCompanyInfos } from '#/core/company/companyInfos';
import { storeProfile } from '#/core/profile/profileActions';
import { NotificationService, type PushNotificationData } from '#/core/services/NotificationService';
import { clearStore, storeSubdomain, storeTokens } from '#/core/session/authActions';
import { startNewSession } from '#/core/session/AuthSession';
import { call, takeEvery } from '#/core/store/effects';
import { storeFlag } from '#/core/store/flags';
import { goOnline } from '#/core/store/offlineQueue';
import { storeRestored } from '#/core/store/persistence';
import { notifications } from '#/platform/notifications';
import type { PushMessage } from '#/platform/notifications/types';

import { Reply } from '../../../sandbox/http/reply';
import { startStore } from '../../../tests/unit/runningStore';
import { signIn, startTestSandbox } from '../../../tests/unit/sandbox';
import { disablePushToken, filterNotification, handleNotification, storePushToken } from './actions';
import {
  disablePushTokenSaga,
  filterNotificationSaga,
  refreshPushTokenSaga,
  sendPushTokenSaga,
} from './sagas';
import { NotificationHandler, pushSaga, pushTokenSelector } from '.';

const platform = startTestSandbox();

/**
 * `getPushToken` is only watched here, so each test that needs a token sets its own. The two spies
 * below replace the real functions.
 */
const getPushToken = jest.spyOn(NotificationService, 'getPushToken');
const open = jest.spyOn(NotificationService, 'handleSelectedNotification').mockImplementation();
const display = jest.spyOn(notifications, 'display').mockResolvedValue();

/**
 * Starts the push sagas with a signed-in user whose id is 42, the id that the message tests rely
 * on. The watcher for `clearStore` is added because the sagas under test don't start the new
 * session themselves. `stored` reads the state on each call, so it also shows later changes.
 */
const startSignedIn = async () => {
  const running = startStore([...pushSaga, takeEvery(clearStore, () => call(startNewSession))]);
  const { store } = running;
  store.dispatch(storeSubdomain('tindral'));
  store.dispatch(storeTokens(await signIn()));
  store.dispatch(storeCompanyInfos(null, null, null, null, null, null));
  store.dispatch({ type: storeProfile.type, payload: { id: 42 } });
  return { ...running, stored: () => pushTokenSelector(store.getState()) };
};

/**
 * Lists the requests in the order they were made, as short name, body and status. A dropped
 * request is listed too, which the retry tests count on.
 */
const tokenRequests = () =>
  platform.control
    .requests('/users/')
    .map(({ path, body, status }) => [path.replace('/users/', ''), body, status]);

// This clears the recorded calls but keeps the replaced implementations.
beforeEach(() => jest.clearAllMocks());

describe('the device token', () => {
  it('is stored at sign-in, even if sending it fails', async () => {
    const { run, stored } = await startSignedIn();
    getPushToken.mockResolvedValue(null);
    await run(sendPushTokenSaga).result;
    // Without a token the saga ends before it stores or sends anything.
    expect(tokenRequests()).toEqual([]);

    getPushToken.mockResolvedValue('new');
    platform.control.disturb({ path: '/users/saveDeviceToken', drop: true });
    await run(sendPushTokenSaga).result;
    // The request was dropped, yet the token is there, because the saga stores it before sending.
    expect(stored()).toBe('new');
    await run(sendPushTokenSaga).result;
    expect(tokenRequests().at(-1)).toEqual([
      'saveDeviceToken',
      { token: 'new', service: 'fcm', os: 'ios' },
      200,
    ]);
  });

  // In none of these cases is the response the boolean `true`, so the token stays unconfirmed.
  it.each([
    ['no response', { drop: true }],
    ['false', { reply: new Reply('false', 'application/json') }],
    ['a blank response', { reply: new Reply('', 'application/json') }],
  ])('is sent again at startup after %s', async (_, disturbance) => {
    const { run } = await startSignedIn();
    getPushToken.mockResolvedValue('new');
    platform.control.disturb({ path: '/users/saveDeviceToken', ...disturbance });
    await run(sendPushTokenSaga).result;
    await run(refreshPushTokenSaga).result;
    await run(refreshPushTokenSaga).result;
    // The first request is the disturbed one and the second is the retry. The second refresh sends
    // nothing, because the token is confirmed by then.
    expect(tokenRequests().map(([name]) => name)).toEqual(['saveDeviceToken', 'saveDeviceToken']);

    await run(sendPushTokenSaga).result;
    await run(refreshPushTokenSaga).result;
    // Sending at sign-in makes the third request even though the token is known. It is accepted,
    // so the refresh after it adds none.
    expect(tokenRequests()).toHaveLength(3);
  });

  const replacement = { service: 'fcm', os: 'ios', newToken: 'new', oldToken: 'old' };
  const registration = { service: 'fcm', os: 'ios', token: 'new' };
  // The columns are the token stored before, the raw JSON reply, the expected requests and the
  // token stored after. An empty token counts as none, so the device is registered and nothing is
  // replaced. The reply `"true"` with quotes is a string in JSON and not the boolean, so the old
  // token stays and the next startup tries again.
  it.each([
    ['nothing to do', 'new', undefined, [], 'new'],
    ['another one', 'old', 'true', [['replaceDeviceToken', replacement, 200]], 'new'],
    ['another one, refused', 'old', 'false', [['replaceDeviceToken', replacement, 200]], 'old'],
    ['another one, unclear', 'old', '"true"', [['replaceDeviceToken', replacement, 200]], 'old'],
    ['the first one', '', 'true', [['saveDeviceToken', registration, 200]], 'new'],
    ['the first one, refused', '', 'false', [['saveDeviceToken', registration, 200]], ''],
  ])('is refreshed at startup: %s', async (_, before, reply, requests, after) => {
    const { store, run, stored } = await startSignedIn();
    store.dispatch(storePushToken(before));
    getPushToken.mockResolvedValue('new');
    // Without a reply the sandbox is left alone, since that row expects no request.
    if (reply) platform.control.disturb({ path: '/users/', reply: new Reply(reply, 'application/json') });
    await run(refreshPushTokenSaga).result;
    expect(tokenRequests()).toEqual(requests);
    expect(stored()).toBe(after);
  });

  it('is unregistered at sign-out, although the session is cleared and the settings are old', async () => {
    const { store, stored } = await startSignedIn();
    const { companyinfos } = store.getState();
    // A fetch date of 0 makes the settings outdated, the case in which `api` may refresh them
    // first. The saga calls `ApiClient.sendWithToken` to avoid that.
    store.dispatch(storeRestored({ companyinfos: { ...companyinfos, lastFetchDate: 0 } }));
    store.dispatch(storePushToken('old'));
    store.dispatch(disablePushToken(stored()));
    store.dispatch(clearStore());
    // The store is cleared by now, so this second sign-out has no token to send and the list must
    // still hold a single request.
    store.dispatch(disablePushToken(stored()));
    await waitFor(() =>
      expect(tokenRequests()).toEqual([['disableDeviceToken', { token: 'old', service: 'fcm' }, 200]]),
    );
  });

  it('is deleted on the device too, before a slow server responds', async () => {
    const deleteToken = jest.spyOn(notifications, 'deletePushToken').mockResolvedValue();
    const { store } = await startSignedIn();
    // The request stays open until `respond` is called. The deletion is expected before that, so
    // the test would fail if the saga waited for the request instead of forking it.
    const respond = platform.control.hold({ path: '/users/disableDeviceToken' });
    store.dispatch(disablePushToken('old'));
    store.dispatch(clearStore());
    await waitFor(() => expect(deleteToken).toHaveBeenCalledTimes(1));
    respond();
  });

  it('is deleted on the device even if it was never stored', async () => {
    const deleteToken = jest.spyOn(notifications, 'deletePushToken').mockResolvedValue();
    const { store } = await startSignedIn();
    store.dispatch(disablePushToken(null));
    store.dispatch(clearStore());
    await waitFor(() => expect(deleteToken).toHaveBeenCalledTimes(1));
    expect(tokenRequests()).toEqual([]);
  });

  it('is deleted once back online after an offline sign-out, unless the next user has it by then', async () => {
    jest.spyOn(console, 'warn').mockImplementation();
    const deleteToken = jest.spyOn(notifications, 'deletePushToken');
    const { store, run } = await startSignedIn();
    const signOut = async () => {
      // `mockReset` sets the count back to zero, so each sign-out starts with one failed deletion,
      // and the later ones succeed.
      deleteToken.mockReset().mockRejectedValueOnce(new Error('Offline')).mockResolvedValue();
      platform.control.disturb({ path: '/users/disableDeviceToken', drop: true });
      const { result } = run(() => disablePushTokenSaga(disablePushToken('old')));
      store.dispatch(clearStore());
      await waitFor(() => expect(deleteToken).toHaveBeenCalledTimes(1));
      // Gives the saga time to handle the failure and reach `take(goOnline)`. An action dispatched
      // before that would be missed, and the saga would wait for ever.
      await new Promise(process.nextTick);
      // Wrapped in an object because an async function waits for a promise it returns. `await
      // signOut()` would then wait for the saga, which itself waits for `goOnline`.
      return { result };
    };
    const first = await signOut();
    store.dispatch(goOnline());
    await first.result;
    // One call failed offline, and the other came after `goOnline` with nobody signed in.
    expect(deleteToken).toHaveBeenCalledTimes(2);

    store.dispatch(storeTokens({ accessToken: 'a', refreshToken: 'r' }));
    const second = await signOut();
    // Someone is signed in before the connection returns, so the loop ends without another attempt
    // and the count stays at 1. Deleting the token now would take it from the new user.
    store.dispatch(storeTokens({ accessToken: 'b', refreshToken: 'r' }));
    store.dispatch(goOnline());
    await second.result;
    expect(deleteToken).toHaveBeenCalledTimes(1);
  });
});

describe('a push message', () => {
  // The id is a string here and a number in the store; the saga parses both before comparing them.
  const data = { userId: '42', type: 'exam' };
  const receive = (message: PushNotificationData) =>
    filterNotificationSaga(filterNotification('Title', 'Body', message, '7'));

  it("is shown with the company's branding when it is for this learner", async () => {
    const { store, run } = await startSignedIn();
    // These have another user's id, no id, no type and an unknown type. Each fails one condition
    // of `isForThisUser`.
    for (const other of [
      { ...data, userId: 43 },
      { type: 'exam' },
      { userId: 42 },
      { userId: 42, type: 'x' },
    ]) {
      await run(() => receive(other)).result;
    }
    expect(display).not.toHaveBeenCalled();
    await run(() => receive(data)).result;
    expect(display).toHaveBeenCalledWith(
      expect.objectContaining({ id: '7', title: 'Title', body: 'Body', data, color: '#0f4c81' }),
    );

    // Without a refresh token the user doesn't count as signed in, so the same message is no
    // longer shown and the count stays at 1.
    store.dispatch(storeTokens({ accessToken: 'a', refreshToken: null }));
    await run(() => receive(data)).result;
    expect(display).toHaveBeenCalledTimes(1);
  });

  it('opens its screen at once when tapped, or as soon as startup has ended', async () => {
    const { store } = await startSignedIn();
    const setStarting = (isStarting: boolean) =>
      store.dispatch(storeFlag('APP_DISPATCH_LOADING', isStarting));
    setStarting(true);
    store.dispatch(handleNotification(data));
    expect(open).not.toHaveBeenCalled();
    // Storing the flag wakes the waiting saga, which reads it again and goes on within the same
    // dispatch. That is why the next line can check without waiting.
    setStarting(false);
    expect(open.mock.calls).toEqual([[data]]);
    store.dispatch(handleNotification(data));
    expect(open).toHaveBeenCalledTimes(2);

    setStarting(true);
    store.dispatch(handleNotification(data));
    // The tap is still waiting when the session is cleared. Once startup ends, the user check runs
    // against the empty session and drops it, so the count stays at 2.
    store.dispatch(clearStore());
    setStarting(false);
    expect(open).toHaveBeenCalledTimes(2);
  });
});

it('listens while mounted', async () => {
  // No sagas are passed, so the actions are recorded in `sent` without further effect.
  const { store, sent } = startStore();
  const stopped: string[] = [];
  // The spies below put the component's listeners into these variables, so the test can play the
  // part of the device.
  let receive = (_message: PushMessage) => {};
  let openFromBackground = (_message: PushMessage) => {};
  jest.spyOn(notifications, 'onMessage').mockImplementation(listener => {
    receive = listener;
    return () => stopped.push('message');
  });
  jest.spyOn(notifications, 'onMessageOpened').mockImplementation(listener => {
    openFromBackground = listener;
    return () => stopped.push('opened');
  });
  let press = (_data: PushNotificationData) => {};
  jest.spyOn(notifications, 'onLocalPressed').mockImplementation(listener => {
    press = listener;
    return () => stopped.push('pressed');
  });
  const { unmount } = render(
    <Provider store={store}>
      <NotificationHandler />
    </Provider>,
  );
  // The component adds its listeners after two awaits, so they don't exist yet when `render`
  // returns.
  await waitFor(() => expect(notifications.onMessageOpened).toHaveBeenCalled());

  const data = { type: 'exam' };
  receive({ id: '7', title: 'Title', body: 'Body', data });
  openFromBackground({ data });
  press(data);
  expect(sent(filterNotification)).toEqual([filterNotification('Title', 'Body', data, '7')]);
  const opened = handleNotification(data);
  // One action comes from the tap in the background and one from the press on a local
  // notification.
  expect(sent(handleNotification)).toEqual([opened, opened]);
  unmount();
  expect(stopped).toEqual(['message', 'opened', 'pressed']);
});
