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
  async readAll(prefix) {
    const range = IDBKeyRange.bound(prefix, `${prefix}\uffff`);
    const { keys, values } = await inStore('values', 'readonly', store => ({
      result: { keys: store.getAllKeys(range), values: store.getAll(range) },
    }));
    return new Map(keys.result.map((key, index) => [String(key), String(values.result[index])]));
  },
  writeBatch: batch =>
    inStore('values', 'readwrite', store => {
      for (const [key, value] of Object.entries(batch)) {
        if (value === null) store.delete(key);
        else store.put(value, key);
      }
      return { result: undefined };
    }),
  async keys() {
    const keys = await inStore('values', 'readonly', store => store.getAllKeys());
    return keys.map(String);
  },
};
