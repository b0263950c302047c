import type * as ScreenLock from 'expo-screen-orientation';

import type { Device } from '#/platform/device/types';

import type { orientation as orientationType } from '.';

const load = (facts: Partial<Device>, hasHomeButton = true) => {
  jest.resetModules();
  const { OrientationLock } = jest.requireActual<typeof ScreenLock>('expo-screen-orientation');
  const applied: string[] = [];
  const lockAsync = async (lock: ScreenLock.OrientationLock) => {
    if (lock === OrientationLock.ALL && !hasHomeButton) throw new Error('This lock is not supported');
    applied.push(OrientationLock[lock]);
  };
  const unlockAsync = () => lockAsync(OrientationLock.DEFAULT);
  jest.doMock('expo-screen-orientation', () => ({ OrientationLock, lockAsync, unlockAsync }));
  jest.doMock('#/platform/device', () => ({ device: { system: 'ios', isTablet: true, ...facts } }));
  return { applied, ...jest.requireActual<{ orientation: typeof orientationType }>('.') };
};

it.each([
  ['an iPad', {}, true, ['PORTRAIT_UP', 'ALL']],
  ['an iPad without a home button', {}, false, ['PORTRAIT_UP', 'DEFAULT']],
  ['an iPhone', { isTablet: false }, false, ['DEFAULT', 'PORTRAIT_UP', 'DEFAULT', 'DEFAULT']],
])('unlocks %s as far as the package allows', async (_, facts, hasHomeButton, expected) => {
  const { orientation, applied } = load(facts, hasHomeButton);
  await orientation.unlock();
  await orientation.lockPortrait();
  await orientation.unlock();
  await orientation.unlock();
  expect(applied).toEqual(expected);
});
