import { onDeviceEvent } from '#/platform/browser/events';
import type { NotificationData, Notifications, PushMessage } from './types';

/** Simulates what the push service provides at launch. Tests set it before the page loads. */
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

/** Only the sandbox has a push service for browsers. It streams a token's messages as server-sent events. */
const PUSH_SERVICE =
  process.env.EXPO_PUBLIC_ENV === 'local' ? `http://${window.location.hostname}:1080/push/` : null;
const TOKEN_KEY = 'push-token';

type ServiceMessage = {
  messageId: string;
  notification: { title: string; body: string };
  data: NotificationData;
};

const registerBrowser = (service: string) => {
  const token = localStorage.getItem(TOKEN_KEY) ?? crypto.getRandomValues(new Uint32Array(4)).join('-');
  localStorage.setItem(TOKEN_KEY, token);
  const messages = new EventSource(`${service}${token}`);
  messages.onmessage = event => {
    const { messageId, notification, data }: ServiceMessage = JSON.parse(event.data);
    const detail: PushMessage = { id: messageId, ...notification, data };
    window.dispatchEvent(new CustomEvent('device:push', { detail }));
  };
  return { token, messages };
};

let registration: ReturnType<typeof registerBrowser> | null = null;

const pressListeners = new Set<(data: NotificationData) => void>();
const shown = new Map<string, Notification>();

/** Push messages arrive as the window's events "device:push" and "device:push-opened". */
export const notifications: Notifications = {
  // Without a recent click, Safari answers "denied" even if the permission was granted.
  requestPermission: async () =>
    isSupported &&
    (Notification.permission === 'granted' || (await Notification.requestPermission()) === 'granted'),
  async getPushToken() {
    if (window.devicePush?.token) return window.devicePush.token;
    registration ??= PUSH_SERVICE ? registerBrowser(PUSH_SERVICE) : null;
    return registration?.token ?? null;
  },
  async deletePushToken() {
    registration?.messages.close();
    registration = null;
    localStorage.removeItem(TOKEN_KEY);
  },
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
  async dismissAll() {
    shown.forEach(notification => notification.close());
    shown.clear();
  },
  async keepNewest() {},
  onMessage: listener => onPush('push', listener),
  onMessageOpened: listener => onPush('push-opened', listener),
  initialMessage: async () => window.devicePush?.initialMessage ?? null,
  onLocalPressed(listener) {
    pressListeners.add(listener);
    return () => {
      pressListeners.delete(listener);
    };
  },
  // Web notifications have no actions, and none arrive while the page is closed.
  onLocalAction: () => () => {},
  setBackgroundHandler() {},
};
