import { getApps } from '@react-native-firebase/app';
import { setBackgroundMessageHandler } from '@react-native-firebase/messaging';
import { NativeModules } from 'react-native';

import { appState } from '#/platform/appState';
import type { ApplicationState } from '#/platform/appState/types';

import { CrashReporter } from './CrashReporter';
import { NotificationService } from './NotificationService';

jest.mock('@react-native-firebase/app', () => ({ getApps: jest.fn() }));
jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  setBackgroundMessageHandler: jest.fn(),
}));

const { NotifeeApiModule: nativeModule } = NativeModules;

type Displayed = { id: string; tag: string | null; postTime: number };

/** In the system's order, which is not by time. */
let tray: Displayed[] = [];
let time = 999_999_999_990;

const receivePush = () => {
  time += 1;
  tray.splice(tray.length / 2, 0, { id: '0', tag: `FCM-Notification:${time}`, postTime: time });
};
const receivePushes = (count: number) => Array.from({ length: count }, receivePush);
const ages = () => tray.map(({ postTime }) => time - postTime).sort((a, b) => a - b);
const NEWEST = Array.from({ length: 20 }, (_, age) => age);

nativeModule.getDisplayedNotifications.mockImplementation(async () =>
  tray.map(({ id, tag, postTime }) => ({
    id,
    date: String(postTime),
    notification: { id, android: { tag } },
  })),
);
nativeModule.cancelAllNotificationsWithIds.mockImplementation(
  async (ids: string[], _type: number, tag: string | null) => {
    tray = tray.filter(displayed => !ids.includes(displayed.id) || displayed.tag !== tag);
  },
);

it('keeps the newest 20 notifications, because Android would drop new ones above its limit', async () => {
  jest.mocked(getApps).mockReturnValue([{ name: '[DEFAULT]', options: {} } as never]);
  let changeState = (_state: ApplicationState) => {};
  jest.spyOn(appState, 'subscribe').mockImplementation(listener => {
    changeState = listener;
    return () => {};
  });

  tray = [
    { id: 'shown by the app', tag: null, postTime: time },
    { id: '0', tag: 'from before the clock was set back', postTime: Date.now() + 3_600_000 },
  ];
  receivePushes(30);
  NotificationService.onNotificationBackground();
  await new Promise(setImmediate);
  expect(ages()).toEqual(NEWEST);

  receivePushes(3);
  const [, handle] = jest.mocked(setBackgroundMessageHandler).mock.lastCall ?? [];
  // Android may end the app once the promise settles.
  await handle?.({ fcmOptions: {} });
  expect(ages()).toEqual(NEWEST);

  receivePushes(25);
  changeState('active');
  await new Promise(setImmediate);
  expect(ages()).toEqual(NEWEST);

  const report = jest.spyOn(CrashReporter, 'captureException').mockImplementation();
  const failure = new Error('The system is shutting down');
  nativeModule.getDisplayedNotifications.mockRejectedValue(failure);
  await handle?.({ fcmOptions: {} });
  expect(report).toHaveBeenCalledWith(failure);
});
