import { Identify, identify, init, logEvent, setUserId } from '@amplitude/analytics-react-native';

import type { Analytics } from './types';

let started = false;

export const analytics: Analytics = {
  start({ key, address }) {
    if (!key) {
      return;
    }
    started = true;
    init(key, undefined, { serverUrl: address || undefined, remoteConfig: { fetchRemoteConfig: false } });
  },
  logEvent(name, properties) {
    if (started) {
      logEvent(name, properties);
    }
  },
  setUser(id, properties = {}) {
    if (!started) {
      return;
    }
    setUserId(id ?? undefined);
    if (id) {
      const identity = new Identify();
      Object.entries(properties).forEach(([name, value]) => identity.set(name, value));
      identify(identity);
    }
  },
};
