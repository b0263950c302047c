import type { SecureStorage } from './types';

const entryOf = (key: string) => `secure.${key}`;

/** A browser has no encrypted storage: the entries lie apart from the stored state, but are open to the page. */
export const secureStorage: SecureStorage = {
  getItem: async key => localStorage.getItem(entryOf(key)),
  setItem: async (key, value) => localStorage.setItem(entryOf(key), value),
  removeItem: async key => localStorage.removeItem(entryOf(key)),
};
