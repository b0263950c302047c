import { NativeModules, Platform } from 'react-native';
import { AuthorizationStatus } from 'react-native-notify-kit';

import { splash } from '#/platform/splash';

import { notifications } from './index';

it.each([
  { level: 32, isHidden: false },
  { level: 34, isHidden: false },
  { level: 33, isHidden: true },
])('asks for the permission where it can be seen (API level $level)', async ({ level, isHidden }) => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(level);
  const hide = jest.spyOn(splash, 'hide').mockReset().mockResolvedValue();
  const { NotifeeApiModule: nativeModule } = NativeModules;
  nativeModule.getNotificationSettings.mockResolvedValue({
    authorizationStatus: AuthorizationStatus.NOT_DETERMINED,
  });
  // Behind the splash screen, Android 13 shows no dialog, so nobody answers.
  nativeModule.requestPermission.mockImplementation(() =>
    level === 33 && hide.mock.calls.length === 0
      ? new Promise(() => {})
      : Promise.resolve({ authorizationStatus: AuthorizationStatus.AUTHORIZED }),
  );
  const onAnswer = jest.fn();
  void notifications.requestPermission().then(onAnswer);
  await new Promise(setImmediate);
  expect(onAnswer).toHaveBeenCalledWith(true);
  expect(hide).toHaveBeenCalledTimes(isHidden ? 1 : 0);
});
