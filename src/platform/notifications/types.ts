/** Numbers may arrive as numbers or as texts. */
export type NotificationData = Record<string, string | number>;

export type PushMessage = { id?: string; title?: string; body?: string; data: NotificationData };

export type NotificationChannel = { id: string; name: string };

export type LocalNotification = {
  id: string;
  title: string;
  body: string;
  data: NotificationData;
  /** Android: the accent colour and the channel that it goes to. */
  color?: string;
  channelId?: string;
};

export type NotificationAction = { notificationId: string; actionId: string };

export interface Notifications {
  /** True when the user allows notifications, also provisionally. */
  requestPermission(): Promise<boolean>;
  /** Null where no push service is set up. */
  getPushToken(): Promise<string | null>;
  /** What is sent to the device's token does not arrive any more. Asking for a token gives a new one. */
  deletePushToken(): Promise<void>;
  /** Android only: creates or updates a channel of high importance and gives its id. */
  createChannel(channel: NotificationChannel): Promise<string | undefined>;
  /** A notification with the id of an earlier one replaces it. */
  display(notification: LocalNotification): Promise<void>;
  dismiss(id: string): Promise<void>;
  /** Push messages received while the application is in the foreground. */
  onMessage(listener: (message: PushMessage) => void): () => void;
  /**
   * Taps on a push notification that bring the application from the background. The first listener also hears
   * of the tap that launched it, unless `initialMessage` does (Android, push messages).
   */
  onMessageOpened(listener: (message: PushMessage) => void): () => void;
  /** The push message whose tap launched the application. */
  initialMessage(): Promise<PushMessage | null>;
  /** Taps on a local notification. */
  onLocalPressed(listener: (data: NotificationData) => void): () => void;
  /** Presses on the buttons of a local notification. */
  onLocalAction(listener: (action: NotificationAction) => void): () => void;
  /** Push messages received in the background: register it once, while the application's code loads. */
  setBackgroundHandler(handler: (message: PushMessage) => void): void;
}
