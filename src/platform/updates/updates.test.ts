import * as ExpoUpdates from 'expo-updates';

import { appState } from '#/platform/appState';
import { updates } from './index';

jest.mock('expo-updates', () => ({
  isEnabled: true,
  checkForUpdateAsync: jest.fn(async () => ({ isAvailable: true })),
  fetchUpdateAsync: jest.fn(),
}));

it('checks for an update on each resume, one check at a time', async () => {
  const subscribe = jest.spyOn(appState, 'subscribe').mockReturnValue(() => {});
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const check = jest.mocked(ExpoUpdates.checkForUpdateAsync);
  const moveTo = (state: ReturnType<typeof appState.current>) => subscribe.mock.calls[0]?.[0](state);
  const settle = () => new Promise(resolve => setTimeout(resolve));

  updates.checkOnResume();
  check.mockRejectedValueOnce(new Error('Offline'));
  moveTo('background');
  moveTo('active');
  moveTo('active');
  await settle();
  expect(check).toHaveBeenCalledTimes(1);
  expect(warn).toHaveBeenCalled();

  moveTo('active');
  await settle();
  expect(ExpoUpdates.fetchUpdateAsync).toHaveBeenCalledTimes(1);
});
