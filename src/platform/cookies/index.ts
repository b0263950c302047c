import CookieManager from '@preeternal/react-native-cookie-manager';

import type { Cookies } from './types';

export const cookies: Cookies = {
  async clearAll() {
    await CookieManager.clearAllStores();
  },
};
