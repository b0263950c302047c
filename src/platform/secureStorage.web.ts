import type { SecureStorage } from './secureStorage.types';

const PREFIX = 'secure.';

export const secureStorage: SecureStorage = {
  getItem: async (key) => localStorage.getItem(PREFIX + key),
  setItem: async (key, value) => localStorage.setItem(PREFIX + key, value),
  removeItem: async (key) => localStorage.removeItem(PREFIX + key),
};
