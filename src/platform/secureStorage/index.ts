import { AFTER_FIRST_UNLOCK, deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';

import type { SecureStorage } from './types';

/** The app also runs in the background while the device is locked. */
const options = { keychainAccessible: AFTER_FIRST_UNLOCK };

export const secureStorage: SecureStorage = {
  getItem: key => getItemAsync(key, options),
  setItem: (key, value) => setItemAsync(key, value, options),
  removeItem: key => deleteItemAsync(key, options),
};
