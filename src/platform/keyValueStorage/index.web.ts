import { inStore } from '#/platform/browser/database';
import type { KeyValueStorage } from './types';

export const keyValueStorage: KeyValueStorage = {
  async getItem(key) {
    const value: unknown = await inStore('values', 'readonly', store => store.get(key));
    return typeof value === 'string' ? value : null;
  },
  async setItem(key, value) {
    await inStore('values', 'readwrite', store => store.put(value, key));
  },
  async removeItem(key) {
    await inStore('values', 'readwrite', store => store.delete(key));
  },
  async keys() {
    const keys = await inStore('values', 'readonly', store => store.getAllKeys());
    return keys.map(String);
  },
};
