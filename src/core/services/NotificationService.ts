import { CrashReporter } from '#/core/services/CrashReporter';
import {
  getValidNotificationsTypes,
  handleSelectedNotification,
  type PushNotificationData,
} from '#/core/services/NotificationServiceRoutes';
import { device } from '#/platform/device';
import { notifications } from '#/platform/notifications';

export type { PushNotificationData };

type ReceivedHandler = (
  title: string | undefined,
  body: string | undefined,
  data: PushNotificationData,
  messageId: string | undefined,
) => void;
type OpenedHandler = (data: PushNotificationData) => void;

const CHANNEL = { id: 'DEFAULT_ANDROID_CHANNEL_ID', name: 'Default Channel' };
const MARK_AS_READ = 'mark-as-read';

const reportException = (error: unknown) =>
  CrashReporter.captureException(error instanceof Error ? error : String(error));

/** Push messages and local notifications: the permission, the device's token, and what a tap opens. */
export const NotificationService = {
  async registerForPushNotifications(): Promise<boolean> {
    try {
      return await notifications.requestPermission();
    } catch (error) {
      console.warn('Failed to ask for the permission to notify', error);
      return false;
    }
  },

  async getPushToken(): Promise<string | null> {
    if (!(await NotificationService.registerForPushNotifications())) return null;
    try {
      return await notifications.getPushToken();
    } catch (error) {
      console.warn('Failed to get push token', error);
      CrashReporter.captureMessage('Failed to get push token');
      return null;
    }
  },

  /** Ends what reaches this device, also where the server cannot be told. False when it could not. */
  async deletePushToken(): Promise<boolean> {
    try {
      await notifications.deletePushToken();
      return true;
    } catch (error) {
      console.warn('Failed to delete the push token', error);
      return false;
    }
  },

  async createNotificationChannel(): Promise<string | undefined> {
    try {
      return await notifications.createChannel(CHANNEL);
    } catch (error) {
      reportException(error);
    }
  },

  /** A notification with the id of an earlier one replaces it. */
  async createAndDisplayNotification(
    title: string,
    body: string,
    data: PushNotificationData = {},
    id = Date.now().toString(16),
    color?: string,
  ): Promise<void> {
    await NotificationService.createNotificationChannel();
    try {
      await notifications.display({ id, title, body, data, color, channelId: CHANNEL.id });
    } catch (error) {
      reportException(error);
    }
  },

  onNotification: (handler?: ReceivedHandler) =>
    notifications.onMessage(({ title, body, data, id }) => handler?.(title, body, data, id)),

  onNotificationOpened: (handler?: OpenedHandler) =>
    notifications.onMessageOpened(({ data }) => handler?.(data)),

  /** Hands over the push message whose tap launched the application. */
  getInitialNotification(handler?: OpenedHandler): void {
    if (device.system === 'ios') return;
    notifications.initialMessage().then(message => message && handler?.(message.data), reportException);
  },

  onNotificationForeground: () => notifications.onLocalPressed(handleSelectedNotification),

  /** To be called once, while the application's code loads. */
  onNotificationBackground(): void {
    notifications.onLocalAction(({ notificationId, actionId }) => {
      if (actionId === MARK_AS_READ) notifications.dismiss(notificationId).catch(reportException);
    });
    // The system itself shows these; it only wants a handler to be there.
    notifications.setBackgroundHandler(() => {});
  },

  handleSelectedNotification,
  getValidNotificationsTypes,
};
