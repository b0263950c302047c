import * as native from 'expo-keep-awake';

import { keepAwakeDuring } from './keepAwakeDuring';

jest.mock('expo-keep-awake');

const activate = jest.mocked(native.activateKeepAwakeAsync);
const deactivate = jest.mocked(native.deactivateKeepAwake);

it('keeps the screen on until the last task ends', async () => {
  const tags = new Set<unknown>();
  activate.mockImplementation(async tag => void tags.add(tag));
  deactivate.mockImplementation(async tag => void tags.delete(tag));
  let fail = (_error: Error) => {};
  const upload = keepAwakeDuring(new Promise<never>((_, reject) => (fail = reject)));
  expect(await keepAwakeDuring(Promise.resolve('file:///video.mov'))).toBe('file:///video.mov');
  expect(tags.size).toBe(1);

  fail(new Error('Offline'));
  await expect(upload).rejects.toThrow('Offline');
  expect(tags.size).toBe(0);
});

it('does not fail a task when the screen lock cannot be changed', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  for (const call of [activate, deactivate]) call.mockRejectedValue(new Error('No activity'));
  expect(await keepAwakeDuring(Promise.resolve('done'))).toBe('done');
  expect(warn).toHaveBeenCalledTimes(2);
});
