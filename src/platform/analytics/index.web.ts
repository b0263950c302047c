import type { Analytics } from './types';

const SERVICE_URL = 'https://api2.amplitude.com/2/httpapi';
const DEVICE_KEY = 'analytics.device';

let service: { key: string; address: string } | null = null;
let userId: string | null = null;

const getDeviceId = () => {
  const known = localStorage.getItem(DEVICE_KEY);
  if (known) {
    return known;
  }
  const id = Array.from(crypto.getRandomValues(new Uint8Array(16)), byte =>
    byte.toString(16).padStart(2, '0'),
  ).join('');
  localStorage.setItem(DEVICE_KEY, id);
  return id;
};

const send = (event: Record<string, unknown>) => {
  if (!service) {
    return;
  }
  const events = [{ ...event, user_id: userId, device_id: getDeviceId(), time: Date.now(), platform: 'Web' }];
  fetch(service.address, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ api_key: service.key, events }),
    keepalive: true,
  }).catch(() => {});
};

export const analytics: Analytics = {
  start({ key, address }) {
    service = key ? { key, address: address || SERVICE_URL } : null;
  },
  logEvent: (name, properties) => send({ event_type: name, event_properties: properties }),
  setUser(id, properties = {}) {
    userId = id;
    if (id) {
      send({ event_type: '$identify', user_properties: { $set: properties } });
    }
  },
};
