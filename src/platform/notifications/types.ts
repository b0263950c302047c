/** Numbers may arrive as strings. */
export type NotificationData = Record<string, string | number>;

export type PushMessage = { id?: string; title?: string; body?: string; data: NotificationData };

type NotificationChannel = { id: string; name: string };

type LocalNotification = {
  id: string;
  title: string;
  body: string;
  data: NotificationData;
  /** Android: the accent colour and the channel. */
  color?: string;
  channelId?: string;
};

export type NotificationAction = { notificationId: string; actionId: string };

export interface Notifications {
  /** True when the user allows notifications, also provisionally. */
  requestPermission(): Promise<boolean>;
  /** Null where no push service is set up. */
  getPushToken(): Promise<string | null>;
  /** Invalidates the device token. The next request for a token returns a new one. */
  deletePushToken(): Promise<void>;
  /** Android only: creates or updates a high-importance channel and returns its id. */
  createChannel(channel: NotificationChannel): Promise<string | undefined>;
  /** A notification with the id of an earlier one replaces it. */
  display(notification: LocalNotification): Promise<void>;
  dismiss(id: string): Promise<void>;
  /** Removes the app's notifications from the system's list. */
  dismissAll(): Promise<void>;
  /** Android only: removes all but the newest notifications. */
  keepNewest(count: number): Promise<void>;
  /** Push messages received while the app is in the foreground. */
  onMessage(listener: (message: PushMessage) => void): () => void;
  /**
   * Taps on a push notification while the app is in the background. The first listener also gets the launch
   * tap, unless `initialMessage` delivers it (Android push).
   */
  onMessageOpened(listener: (message: PushMessage) => void): () => void;
  /** The push message whose tap launched the app. Each is returned only once. */
  initialMessage(): Promise<PushMessage | null>;
  /** Taps on a local notification. */
  onLocalPressed(listener: (data: NotificationData) => void): () => void;
  /** Presses on the buttons of a local notification. */
  onLocalAction(listener: (action: NotificationAction) => void): () => void;
  /** Handles push messages in the background, until the promise settles. Register once, at module load. */
  setBackgroundHandler(handler: (message: PushMessage) => void | Promise<void>): void;
}
