import { onDeviceEvent } from './browser/events';
import type { NotificationData, Notifications, PushMessage } from './notifications.types';

/** What a device would have from the push service when the application starts; a test sets it beforehand. */
declare global {
  interface Window {
    devicePush?: { token?: string; initialMessage?: PushMessage };
  }
}

const isMessage = (detail: unknown): detail is PushMessage =>
  typeof detail === 'object' && detail !== null && 'data' in detail;

const onPush = (name: string, listener: (message: PushMessage) => void) =>
  onDeviceEvent(name, detail => {
    if (isMessage(detail)) listener(detail);
  });

const isSupported = 'Notification' in window;

const pressListeners = new Set<(data: NotificationData) => void>();
const shown = new Map<string, Notification>();

/** Push messages arrive as the window's events "device:push" and "device:push-opened". */
export const notifications: Notifications = {
  requestPermission: async () => isSupported && (await Notification.requestPermission()) === 'granted',
  getPushToken: async () => window.devicePush?.token ?? null,
  createChannel: async () => undefined,
  async display({ id, title, body, data }) {
    if (!isSupported || Notification.permission !== 'granted') return;
    const notification = new Notification(title, { body, tag: id });
    notification.onclick = () => {
      window.focus();
      notification.close();
      pressListeners.forEach(listener => listener(data));
    };
    shown.set(id, notification);
  },
  async dismiss(id) {
    shown.get(id)?.close();
    shown.delete(id);
  },
  onMessage: listener => onPush('push', listener),
  onMessageOpened: listener => onPush('push-opened', listener),
  initialMessage: async () => window.devicePush?.initialMessage ?? null,
  onLocalPressed(listener) {
    pressListeners.add(listener);
    return () => {
      pressListeners.delete(listener);
    };
  },
  // A page's notifications have no buttons, and none arrive while it is closed.
  onLocalAction: () => () => {},
  setBackgroundHandler() {},
};
