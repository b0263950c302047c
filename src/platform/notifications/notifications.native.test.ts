import { getApps } from '@react-native-firebase/app';
import { getInitialNotification, getToken, onNotificationOpenedApp } from '@react-native-firebase/messaging';
import { waitFor } from '@testing-library/react-native';
import { DomUtils, parseDocument } from 'htmlparser2';
import { NativeModules, Platform } from 'react-native';
import notifee, { AuthorizationStatus, EventType } from 'react-native-notify-kit';

import { keyValueStorage } from '#/platform/keyValueStorage';

import { notifications } from './index';

jest.mock('@react-native-firebase/app', () => ({ getApps: jest.fn(() => []) }));
jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  getToken: jest.fn(async () => 'token'),
  getInitialNotification: jest.fn(),
  onNotificationOpenedApp: jest.fn(),
  setBackgroundMessageHandler: jest.fn(),
}));

const onForegroundEvent = jest.spyOn(notifee, 'onForegroundEvent');
const onBackgroundEvent = jest.spyOn(notifee, 'onBackgroundEvent');
const { NotifeeApiModule: nativeModule } = NativeModules;

it('shares the open permission request, and asks again after a refusal only', async () => {
  let status = AuthorizationStatus.NOT_DETERMINED;
  nativeModule.getNotificationSettings.mockImplementation(async () => ({ authorizationStatus: status }));
  // Android answers only the latest request.
  let answer = () => {};
  nativeModule.requestPermission.mockImplementation(
    () => new Promise(resolve => (answer = () => resolve({ authorizationStatus: status }))),
  );
  const requestTwice = async (reply: AuthorizationStatus) => {
    const replies = Promise.all([notifications.requestPermission(), notifications.requestPermission()]);
    await new Promise(setImmediate);
    status = reply;
    answer();
    return replies;
  };
  expect(await requestTwice(AuthorizationStatus.DENIED)).toEqual([false, false]);
  expect(await requestTwice(AuthorizationStatus.AUTHORIZED)).toEqual([true, true]);
  expect(await notifications.requestPermission()).toBe(true);
  expect(nativeModule.requestPermission).toHaveBeenCalledTimes(2);
});

it('runs without Firebase config files', async () => {
  expect(await notifications.getPushToken()).toBeNull();
  expect(await notifications.initialMessage()).toBeNull();
  notifications.setBackgroundHandler(() => {});
  notifications.onMessage(() => {})();
  expect(getToken).not.toHaveBeenCalled();
});

it('returns the token and the launch notification', async () => {
  jest.mocked(getApps).mockReturnValue([{ name: '[DEFAULT]', options: {} } as never]);
  jest.mocked(getInitialNotification).mockResolvedValue({
    messageId: '7',
    notification: { title: 'Title', body: 'Body' },
    data: { type: 'exam', stepId: '9', nested: {} },
    fcmOptions: {},
  });
  expect(await notifications.getPushToken()).toBe('token');
  expect(await notifications.initialMessage()).toEqual({
    id: '7',
    title: 'Title',
    body: 'Body',
    data: { type: 'exam', stepId: '9' },
  });
});

it('delivers taps on local notifications in the foreground and the background', async () => {
  const onPressed = jest.fn();
  const stop = notifications.onLocalPressed(onPressed);
  const event = { type: EventType.PRESS, detail: { notification: { id: '1', data: { type: 'exam' } } } };
  const [inFront] = onForegroundEvent.mock.lastCall ?? [];
  const [inBackground] = onBackgroundEvent.mock.lastCall ?? [];
  inFront?.(event);
  await inBackground?.(event);
  stop();
  inFront?.(event);
  expect(onPressed.mock.calls).toEqual([[{ type: 'exam' }], [{ type: 'exam' }]]);
});

describe('a launch tap that arrives before any listener', () => {
  const listen = () => {
    const onOpened = jest.fn();
    notifications.onMessageOpened(onOpened)();
    return onOpened.mock.calls;
  };

  it('on a push message', () => {
    notifications.setBackgroundHandler(() => {});
    // Android holds it until the initial message is requested.
    if (Platform.OS !== 'ios') return expect(onNotificationOpenedApp).not.toHaveBeenCalled();
    const tap = jest.mocked(onNotificationOpenedApp).mock.lastCall?.[1];
    tap?.({ messageId: '7', data: { type: 'exam' }, fcmOptions: {} });
    expect(listen()).toEqual([[{ id: '7', data: { type: 'exam' } }]]);
    expect(listen()).toEqual([]);
  });

  it('on a local notification', async () => {
    notifications.onLocalAction(() => {});
    const [tap] = onBackgroundEvent.mock.lastCall ?? [];
    await tap?.({ type: EventType.PRESS, detail: { notification: { data: { type: 'quiz' } } } });
    expect(listen()).toEqual([[{ data: { type: 'quiz' } }]]);
  });
});

it('returns no message that was opened before, unless storage fails', async () => {
  const values = new Map<string, string>();
  const getItem = jest
    .spyOn(keyValueStorage, 'getItem')
    .mockImplementation(async key => values.get(key) ?? null);
  jest
    .spyOn(keyValueStorage, 'setItem')
    .mockImplementation(async (key, value) => void values.set(key, value));
  const restartWith = (messageId?: string) => {
    jest.mocked(getInitialNotification).mockResolvedValue({ messageId, data: {}, fcmOptions: {} });
    return notifications.initialMessage();
  };
  notifications.onMessageOpened(() => {})();
  const [, tap] = jest.mocked(onNotificationOpenedApp).mock.lastCall ?? [];

  expect(await restartWith('first')).not.toBeNull();
  tap?.({ messageId: 'second', data: {}, fcmOptions: {} });
  await waitFor(() => expect([...values.values()]).toEqual(['["first","second"]']));
  expect([await restartWith('first'), await restartWith('second')]).toEqual([null, null]);
  for (const messageId of ['third', undefined, undefined])
    expect(await restartWith(messageId)).not.toBeNull();

  jest.spyOn(console, 'warn').mockImplementation();
  getItem.mockRejectedValue(new Error('The disk is full'));
  expect(await restartWith('first')).not.toBeNull();
});

const displayed = () => nativeModule.displayNotification.mock.lastCall[0];

it.each([
  ['#1f6f54', '#1f6f54'],
  ['#f00', '#ff0000'],
  ['rgb(1,2,3)', '#010203'],
  ['', undefined],
  [undefined, undefined],
])('displays a notification without a text in the colour %p', async (color, shown) => {
  await notifications.display({ id: '1', title: 'Title', body: '', data: {}, color, channelId: 'default' });
  expect(displayed().android?.color).toBe(Platform.OS === 'android' ? shown : undefined);
});

/** Android reads the texts as HTML. */
const shownText = (text: string) =>
  Platform.OS === 'android' ? DomUtils.getText(parseDocument(text.replace(/\s+/g, ' ')).children) : text;

it('displays texts as they are, and leaves out missing data', async () => {
  const text = 'Ropes &amp; knots:\n<form> if a < b';
  const data: { type: string; title?: string } = { type: 'quiz', title: undefined };
  await notifications.display({ id: '1', title: text, body: text, data, channelId: 'default' });
  const { title, body, android, data: passedData } = displayed();
  const texts = [title, body, android?.style.text ?? body];
  expect(texts.map(shownText)).toEqual([text, text, text]);
  expect(passedData).toEqual({ type: 'quiz' });
});
