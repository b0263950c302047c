import type { AlertContent, AlertHost, Alerts } from './types';

let host: AlertHost | null = null;
let waiting: AlertContent[] = [];

export const alerts: Alerts = {
  show(alert) {
    if (host) {
      host(alert);
    } else {
      waiting.push(alert);
    }
  },
  setHost(nextHost) {
    host = nextHost;
    if (host) {
      const shown = waiting;
      waiting = [];
      shown.forEach(host);
    }
  },
};
