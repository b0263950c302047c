import { getApps } from '@react-native-firebase/app';
import { getInitialNotification, getToken, onNotificationOpenedApp } from '@react-native-firebase/messaging';
import { waitFor } from '@testing-library/react-native';
import { Platform } from 'react-native';
import notifee, { EventType } from 'react-native-notify-kit';
import validateAndroidNotification from 'react-native-notify-kit/dist/validators/validateAndroidNotification.js';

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
jest.mock('react-native-notify-kit', () => jest.requireActual('react-native-notify-kit/jest-mock'));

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
  const [inFront] = jest.mocked(notifee.onForegroundEvent).mock.lastCall ?? [];
  const [inBackground] = jest.mocked(notifee.onBackgroundEvent).mock.lastCall ?? [];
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
    const [tap] = jest.mocked(notifee.onBackgroundEvent).mock.lastCall ?? [];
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

it.each([
  ['', '#1f6f54', '#1f6f54'],
  ['Body', '#f00', '#ff0000'],
  ['Body', 'rgb(1,2,3)', '#010203'],
  ['Body', '', undefined],
  ['Body', undefined, undefined],
])('passes the validator of the package with the body %p and the colour %p', async (body, color, shown) => {
  await notifications.display({ id: '1', title: 'Title', body, data: {}, color, channelId: 'default' });
  const [notification = {}] = jest.mocked(notifee.displayNotification).mock.lastCall ?? [];
  expect(validateAndroidNotification(notification.android).color).toBe(shown);
});
