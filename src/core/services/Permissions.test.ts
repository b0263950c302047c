import { permissions as system } from '#/platform/permissions';
import type { PermissionAnswer } from '#/platform/permissions/types';

import { CrashReporter } from './CrashReporter';
import { permissions } from './Permissions';
import { ToastService } from './ToastService';

const ask = jest.spyOn(system, 'request');

const answerEach = (answer: PermissionAnswer) => ask.mockImplementation(async list => list.map(() => answer));

it.each([
  { request: permissions.requestCameraPermission, asked: ['camera'], isLimitedEnough: false },
  {
    request: permissions.requestRecordVideoPermission,
    asked: ['camera', 'microphone'],
    isLimitedEnough: false,
  },
  { request: permissions.requestImageLibraryPermission, asked: ['photoLibrary'], isLimitedEnough: true },
  { request: permissions.requestTrackingTransparency, asked: ['tracking'], isLimitedEnough: false },
  { request: permissions.requestWriteStorage, asked: ['storage'], isLimitedEnough: false },
])('asks for $asked at once', async ({ request, asked, isLimitedEnough }) => {
  ask.mockClear();
  answerEach('granted');
  expect(await request()).toBe(true);
  expect(ask.mock.calls).toEqual([[asked]]);
  answerEach('limited');
  expect(await request()).toBe(isLimitedEnough);
  answerEach('denied');
  expect(await request()).toBe(false);
});

it('requires every permission, and tells the user when the request fails', async () => {
  ask.mockResolvedValueOnce(['granted', 'denied']);
  expect(await permissions.requestRecordVideoPermission()).toBe(false);

  const show = jest.spyOn(ToastService, 'showError');
  const report = jest.spyOn(CrashReporter, 'captureMessage');
  ask.mockRejectedValueOnce(new Error('No activity'));
  expect(await permissions.requestRecordVideoPermission()).toBe(false);
  expect(show).toHaveBeenCalledWith('Something went wrong, please try again later');
  expect(report).toHaveBeenCalledWith('Error requesting permission camera,microphone: No activity)');
});
