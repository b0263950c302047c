import type { SecureStorage } from './types';

const entryOf = (key: string) => `secure.${key}`;

/**
 * Browsers have no encrypted storage. These entries are separate from the persisted state, but the page can
 * read them.
 */
export const secureStorage: SecureStorage = {
  getItem: async key => localStorage.getItem(entryOf(key)),
  setItem: async (key, value) => localStorage.setItem(entryOf(key), value),
  removeItem: async key => localStorage.removeItem(entryOf(key)),
};
