import { CrashReporter } from '#/core/services/CrashReporter';
import {
  getValidNotificationsTypes,
  handleSelectedNotification,
  type PushNotificationData,
} from '#/core/services/NotificationServiceRoutes';
import { appState } from '#/platform/appState';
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

/** Android drops an app's new notifications without a word once 50 are displayed, or 25 on some versions. */
const DISPLAYED_LIMIT = 20;

const reportException = (error: unknown) =>
  CrashReporter.captureException(error instanceof Error ? error : String(error));

const removeOldest = () => notifications.keepNewest(DISPLAYED_LIMIT).catch(reportException);

/** Push and local notifications: permission, device token and tap handling. */
export const NotificationService = {
  async registerForPushNotifications(): Promise<boolean> {
    try {
      return await notifications.requestPermission();
    } catch (error) {
      console.warn('Failed to request notification permission', error);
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

  /** Stops pushes to this device even if the backend can't be told. Returns false on failure. */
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

  dismissAll: () => notifications.dismissAll().catch(reportException),

  onNotification: (handler?: ReceivedHandler) =>
    notifications.onMessage(({ title, body, data, id }) => handler?.(title, body, data, id)),

  onNotificationOpened: (handler?: OpenedHandler) =>
    notifications.onMessageOpened(({ data }) => handler?.(data)),

  /** Delivers the push notification that launched the app. */
  getInitialNotification(handler?: OpenedHandler): void {
    if (device.system === 'ios') return;
    notifications.initialMessage().then(message => message && handler?.(message.data), reportException);
  },

  onNotificationForeground: (handler?: OpenedHandler) =>
    notifications.onLocalPressed(data => handler?.(data)),

  /** Call once, at module load. */
  onNotificationBackground(): void {
    notifications.onLocalAction(({ notificationId, actionId }) => {
      if (actionId === MARK_AS_READ) notifications.dismiss(notificationId).catch(reportException);
    });
    // The system displays these itself.
    notifications.setBackgroundHandler(removeOldest);
    // Messages of normal priority don't wake the app.
    void removeOldest();
    appState.subscribe(state => {
      if (state === 'active') void removeOldest();
    });
  },

  handleSelectedNotification,
  getValidNotificationsTypes,
};
