import { getApps } from '@react-native-firebase/app';
import * as push from '@react-native-firebase/messaging';
import { Platform, processColor } from 'react-native';
import notifee, {
  AndroidImportance,
  AndroidStyle,
  AuthorizationStatus,
  EventType,
} from 'react-native-notify-kit';
import type { Event, NotificationSettings } from 'react-native-notify-kit';

import { splash } from '#/platform/splash';

import { markOpened } from './openedMessages';
import type { NotificationAction, NotificationData, Notifications, PushMessage } from './types';

/** The status bar icon's drawable name. */
const SMALL_ICON = 'ic_stat_ac_unit';

const nothing = () => {};

/** A build without Firebase config files runs without push. */
const getPushService = () => (getApps().length > 0 ? push.getMessaging() : null);

/** The package rejects short hex and `rgb()` colours, which companies may have set. */
const toHexColor = (color?: string) => {
  const value = processColor(color);
  return typeof value === 'number' ? `#${(value & 0xffffff).toString(16).padStart(6, '0')}` : undefined;
};

const readData = (data: Record<string, unknown> | undefined): NotificationData => {
  const entries = Object.entries(data ?? {});
  return Object.fromEntries(
    entries.flatMap(([name, value]) =>
      typeof value === 'string' || typeof value === 'number' ? [[name, value]] : [],
    ),
  );
};

const readMessage = ({ messageId, notification, data }: push.RemoteMessage): PushMessage => ({
  id: messageId,
  title: notification?.title,
  body: notification?.body,
  data: readData(data),
});

const isAllowed = ({ authorizationStatus }: NotificationSettings) =>
  authorizationStatus >= AuthorizationStatus.AUTHORIZED;

/** Shared, because Android answers only the latest of several requests. */
let openRequest: Promise<boolean> | null = null;

/** Android parses the texts of local notifications as HTML. */
const toShownText = (text: string) =>
  Platform.OS === 'android'
    ? text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/\r?\n/g, '<br>')
    : text;

const openedListeners = new Set<(message: PushMessage) => void>();

/** The launch tap arrives while the bundle loads, before there is a listener. */
let launchMessage: PushMessage | null = null;

const handleOpened = (message: PushMessage) => {
  if (openedListeners.size === 0) launchMessage = message;
  openedListeners.forEach(listener => listener(message));
};

let awaitsOpened = false;

const awaitOpened = () => {
  const service = getPushService();
  if (!service || awaitsOpened) return;
  awaitsOpened = true;
  push.onNotificationOpenedApp(service, message => {
    void markOpened(message.messageId);
    handleOpened(readMessage(message));
  });
};

const pressListeners = new Set<(data: NotificationData) => void>();
const actionListeners = new Set<(action: NotificationAction) => void>();

const handleLocalEvent = ({ type, detail: { notification, pressAction } }: Event) => {
  if (type === EventType.PRESS && notification?.data) {
    const data = readData(notification.data);
    if (pressListeners.size === 0) handleOpened({ data });
    pressListeners.forEach(listener => listener(data));
  }
  if (type === EventType.ACTION_PRESS && notification?.id && pressAction) {
    const action = { notificationId: notification.id, actionId: pressAction.id };
    actionListeners.forEach(listener => listener(action));
  }
};

let listening = false;

/** One subscription for all listeners: the library allows only one background handler. */
const addListener = <Listener>(listeners: Set<Listener>, listener: Listener) => {
  if (!listening) {
    listening = true;
    notifee.onForegroundEvent(handleLocalEvent);
    notifee.onBackgroundEvent(async event => handleLocalEvent(event));
  }
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

export const notifications: Notifications = {
  async requestPermission() {
    // On Android, every request pauses the app, even if it shows no dialog.
    if (isAllowed(await notifee.getNotificationSettings())) return true;
    // Android 13 keeps the dialog behind the splash screen, and the app's timers stop until it is answered.
    if (Platform.OS === 'android' && Platform.Version === 33) await splash.hide();
    openRequest ??= notifee
      .requestPermission()
      .then(isAllowed)
      .finally(() => (openRequest = null));
    return openRequest;
  },
  async getPushToken() {
    const service = getPushService();
    return service ? push.getToken(service) : null;
  },
  async deletePushToken() {
    const service = getPushService();
    if (service) await push.deleteToken(service);
  },
  async createChannel(channel) {
    const id = await notifee.createChannel({ ...channel, importance: AndroidImportance.HIGH });
    return id || undefined;
  },
  async display({ id, title, body, data, color, channelId }) {
    const text = toShownText(body);
    await notifee.displayNotification({
      id,
      title: toShownText(title),
      body: text,
      // The package rejects undefined values.
      data: readData(data),
      android: {
        channelId,
        color: toHexColor(color),
        smallIcon: SMALL_ICON,
        // The package rejects this style without a text.
        ...(text ? { style: { type: AndroidStyle.BIGTEXT, text } } : {}),
        pressAction: { id: 'default' },
      },
    });
  },
  dismiss: id => notifee.cancelNotification(id),
  dismissAll: () => notifee.cancelDisplayedNotifications(),
  async keepNewest(count) {
    if (Platform.OS !== 'android') return;
    const displayed = await notifee.getDisplayedNotifications();
    const now = Date.now();
    // A date in the future is from before the phone's clock was set back.
    const timeOf = ({ date }: { date?: string }) => (Number(date) > now ? 0 : Number(date));
    const older = displayed.sort((a, b) => timeOf(b) - timeOf(a)).slice(count);
    await Promise.all(
      older.map(({ id = '', notification }) =>
        // All push messages have the id "0". Only their tags differ.
        notifee.cancelDisplayedNotification(id, notification.android?.tag),
      ),
    );
  },
  onMessage(listener) {
    const service = getPushService();
    return service ? push.onMessage(service, message => listener(readMessage(message))) : nothing;
  },
  onMessageOpened(listener) {
    awaitOpened();
    openedListeners.add(listener);
    if (launchMessage) listener(launchMessage);
    launchMessage = null;
    return () => {
      openedListeners.delete(listener);
    };
  },
  async initialMessage() {
    const service = getPushService();
    const message = service && (await push.getInitialNotification(service));
    // After ending the app in the background, Android restarts it with the intent of an earlier tap.
    return message && !(await markOpened(message.messageId)) ? readMessage(message) : null;
  },
  onLocalPressed: listener => addListener(pressListeners, listener),
  onLocalAction: listener => addListener(actionListeners, listener),
  setBackgroundHandler(handler) {
    const service = getPushService();
    if (service) {
      push.setBackgroundMessageHandler(service, async message => handler(readMessage(message)));
      // Android holds the launch notification until it is requested.
      if (Platform.OS === 'ios') awaitOpened();
    }
  },
};
