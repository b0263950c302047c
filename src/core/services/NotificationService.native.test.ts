import { redirectUserToDM } from '#/core/navigation/communityRedirect';
import { NavigationService } from '#/core/navigation/NavigationService';
import { device } from '#/platform/device';
import { notifications } from '#/platform/notifications';
import type { NotificationAction, PushMessage } from '#/platform/notifications/types';

import { startStore } from '../../../tests/unit/runningStore';
import { CrashReporter } from './CrashReporter';
import { NotificationService, type PushNotificationData } from './NotificationService';

const reset = jest.spyOn(NavigationService, 'resetToMainAndNavigate').mockImplementation();
const navigate = jest.spyOn(NavigationService, 'navigate').mockImplementation();
const warn = jest.spyOn(console, 'warn').mockImplementation();
const captureMessage = jest.spyOn(CrashReporter, 'captureMessage').mockImplementation();
const captureException = jest.spyOn(CrashReporter, 'captureException').mockImplementation();

beforeEach(() => jest.clearAllMocks());

describe('a selected notification', () => {
  const bootModule = { trainingId: '3', trainingTitle: 'Boots', moduleId: '8', moduleTitle: '' };
  const tentModule = { trainingId: 4, trainingTitle: 'Tents', moduleId: 9, moduleTitle: 'Poles' };
  const modules = (...entries: unknown[]) => JSON.stringify(entries);

  it.each<[PushNotificationData, string, object | undefined]>([
    [
      { type: 'training_subscription', title: 'Boots', trainingId: '3' },
      'Training',
      { title: 'Boots', trainingId: 3 },
    ],
    [{ type: 'scorm_sync', title: 'Boots', trainingId: 3 }, 'Training', { title: 'Boots', trainingId: 3 }],
    [
      { type: 'randomquiz', title: 'Laces', trainingId: '3', stepId: '5' },
      'Step',
      { title: 'Laces', trainingId: '3', stepId: '5', stepType: 'randomquiz' },
    ],
    [
      { type: 'corrected_exam', stepTitle: 'Laces', trainingId: '3', stepId: '5' },
      'Step',
      { title: 'Laces', trainingId: 3, stepId: 5, stepType: 'exam' },
    ],
    [{ type: 'upcoming_classroom_sessions' }, 'UpcomingSessions', undefined],
    [{ type: 'hot_evaluation', evaluationId: '42' }, 'EvaluationSummary', { evaluationId: 42 }],
    [
      { type: 'pinned_message_board', title: 'News', messageId: '7' },
      'Message',
      { title: 'News', messageId: 7, isBoard: true },
    ],
    [
      { type: 'pinned_message_talk', title: 'News', messageId: '7' },
      'Message',
      { title: 'News', messageId: 7, isBoard: false },
    ],
    [
      { type: 'userInvitedToSession', itemTitle: 'Ropes', trainingId: '3', sessionId: '6' },
      'SessionDetail',
      { title: 'Ropes', sessionId: 6 },
    ],
    [
      { type: 'notifyUsersSubscribedToPath', itemTitle: 'First week', pathId: '2' },
      'TrainingPathDetail',
      { title: 'First week', id: 2 },
    ],
    [
      { type: 'module_open', modules: modules(bootModule, { ...tentModule, moduleId: null }, null) },
      'Training',
      { title: 'Boots', trainingId: 3 },
    ],
    [
      { type: 'module_open', modules: modules(bootModule, tentModule) },
      'Modules',
      { modules: [{ ...bootModule, trainingId: 3, moduleId: 8 }, tentModule] },
    ],
  ])('opens its screen above the tabs: %o', (data, route, params) => {
    NotificationService.handleSelectedNotification(data);
    expect(reset.mock.calls).toEqual([[route, params, expect.stringMatching(/^screen-\d+$/)]]);
    expect(warn).not.toHaveBeenCalled();
  });

  it.each<[PushNotificationData, string, boolean]>([
    [{ type: 'scorm_sync', title: 'Boots' }, 'Invalid notification data for training', false],
    [
      { type: 'corrected_exam', title: 'Laces', trainingId: 3, stepId: 5 },
      'Invalid notification data for corrected exam',
      false,
    ],
    [{ type: 'cold_evaluation', evaluationId: 0 }, 'Invalid notification data for evaluation', false],
    [{ type: 'pinned_message_talk', messageId: 7 }, 'Invalid notification data for pinned message', false],
    [{ type: 'module_open' }, 'Invalid notification data for module open', false],
    [{ type: 'module_open', modules: '[{}]' }, 'No module for notification module open', false],
    [
      { type: 'userInvitedToSession', itemTitle: 'Ropes', sessionId: 6 },
      'Invalid notification data for userInvitedToSession',
      true,
    ],
    [
      { type: 'userInvitedToSessionGroup', itemTitle: 'Ropes', sessionId: 6 },
      'Invalid notification data userInvitedToSessionGroup',
      true,
    ],
    [
      { type: 'notifyUsersSubscribedToPath', itemTitle: 'First week' },
      'Invalid notification data for notifyUsersSubscribedToPath',
      true,
    ],
  ])('opens nothing without the data it needs: %o', (data, message, isReported) => {
    NotificationService.handleSelectedNotification(data);
    expect(reset).not.toHaveBeenCalled();
    expect(warn).toHaveBeenCalledWith(message);
    expect(captureMessage.mock.calls).toEqual(isReported ? [[message]] : []);
  });

  it('never throws', () => {
    NotificationService.handleSelectedNotification({ type: 'module_open', modules: '[{' });
    NotificationService.handleSelectedNotification({ type: 'birthday' });
    expect(reset).not.toHaveBeenCalled();
  });

  it('opens the community, and the direct conversation if there is one', () => {
    const { sent } = startStore();
    const key = expect.stringMatching(/^screen-/);
    NotificationService.handleSelectedNotification({ type: 'community_daily' });
    NotificationService.handleSelectedNotification({ type: 'communityDirectMessage' });
    expect(sent(redirectUserToDM)).toEqual([]);
    NotificationService.handleSelectedNotification({ type: 'communityDirectMessage', talkId: '12' });
    expect(sent(redirectUserToDM)).toEqual([redirectUserToDM('12')]);
    expect(navigate.mock.calls).toEqual(Array(3).fill(['Forum', undefined, false, key]));
  });
});

describe('the device', () => {
  const requestPermission = jest.spyOn(notifications, 'requestPermission');
  const getPushToken = jest.spyOn(notifications, 'getPushToken');
  const display = jest.spyOn(notifications, 'display');

  it('returns the push token only with notification permission', async () => {
    requestPermission.mockResolvedValue(false);
    getPushToken.mockResolvedValue('token');
    expect(await NotificationService.getPushToken()).toBeNull();
    requestPermission.mockResolvedValue(true);
    expect(await NotificationService.getPushToken()).toBe('token');
    getPushToken.mockRejectedValue(new Error('No service'));
    expect(await NotificationService.getPushToken()).toBeNull();
    expect(captureMessage.mock.calls).toEqual([['Failed to get push token']]);
  });

  it('shows notifications separately unless they share an id, and survives an error', async () => {
    jest.useFakeTimers({ now: 0xabcdef });
    const data = { type: 'exam' };
    await NotificationService.createAndDisplayNotification('Title', 'Body', data, '7', '#123456');
    await NotificationService.createAndDisplayNotification('Title', 'Body');
    jest.useRealTimers();
    const text = { title: 'Title', body: 'Body', channelId: 'DEFAULT_ANDROID_CHANNEL_ID' };
    expect(display.mock.calls).toEqual([
      [{ ...text, id: '7', data, color: '#123456' }],
      [{ ...text, id: 'abcdef', data: {}, color: undefined }],
    ]);
    const refusal = new Error('Refused');
    display.mockRejectedValue(refusal);
    await NotificationService.createAndDisplayNotification('Title', 'Body');
    expect(captureException).toHaveBeenCalledWith(refusal);
  });

  it('delivers the launch notification, except on iOS', async () => {
    const message: PushMessage = { id: '1', data: { type: 'exam' } };
    jest.spyOn(notifications, 'initialMessage').mockResolvedValue(message);
    const handler = jest.fn();
    NotificationService.getInitialNotification(handler);
    await Promise.resolve();
    expect(handler.mock.calls).toEqual(device.system === 'ios' ? [] : [[message.data]]);
  });

  it('removes a notification that is marked as read', () => {
    let press = (_action: NotificationAction) => {};
    jest.spyOn(notifications, 'onLocalAction').mockImplementation(listener => {
      press = listener;
      return () => {};
    });
    const dismiss = jest.spyOn(notifications, 'dismiss').mockResolvedValue();
    NotificationService.onNotificationBackground();
    press({ notificationId: '1', actionId: 'default' });
    press({ notificationId: '2', actionId: 'mark-as-read' });
    expect(dismiss.mock.calls).toEqual([['2']]);
  });
});
