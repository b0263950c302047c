import * as native from 'expo-keep-awake';

import { mockAppState } from '../../../tests/unit/mockAppState';

import { keepAwakeDuring } from './keepAwakeDuring';
import { keepAwake } from './index';

jest.mock('expo-keep-awake');

/** Imitates Android's module, which only changes the window with the first and the last tag. */
const openWindow = () => {
  const tags = new Set<unknown>();
  let window: { isKeptOn: boolean } | undefined = { isKeptOn: false };
  const getWindow = () => {
    if (!window) throw new Error('No activity');
    return window;
  };
  jest.mocked(native.activateKeepAwakeAsync).mockImplementation(async tag => {
    const shown = getWindow();
    if (tags.size === 0) shown.isKeptOn = true;
    tags.add(tag);
  });
  jest.mocked(native.deactivateKeepAwake).mockImplementation(async tag => {
    const shown = getWindow();
    if (tags.size === 1 && tags.has(tag)) shown.isKeptOn = false;
    tags.delete(tag);
  });
  return {
    isKeptOn: () => window?.isKeptOn,
    close: () => (window = undefined),
    reopen: () => (window = { isKeptOn: false }),
  };
};

it('keeps the screen on until the last task ends', async () => {
  const { isKeptOn } = openWindow();
  let fail = (_error: Error) => {};
  const upload = keepAwakeDuring(new Promise<never>((_, reject) => (fail = reject)));
  expect(await keepAwakeDuring(Promise.resolve('file:///video.mov'))).toBe('file:///video.mov');
  expect(isKeptOn()).toBe(true);

  fail(new Error('Offline'));
  await expect(upload).rejects.toThrow('Offline');
  expect(isKeptOn()).toBe(false);
});

it("keeps a new window on after Android has closed the app's window", async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const moveTo = mockAppState();
  const { isKeptOn, close, reopen } = openWindow();
  const endDownload = keepAwake();
  close();
  reopen();
  moveTo('active');
  expect(isKeptOn()).toBe(true);

  close();
  endDownload();
  reopen();
  moveTo('active');
  expect(isKeptOn()).toBe(false);
  const endRecording = keepAwake();
  expect(isKeptOn()).toBe(true);
  endRecording();
  expect(isKeptOn()).toBe(false);
  await Promise.resolve();
  expect(warn).toHaveBeenCalledTimes(1);
});
