import type { Cookies } from './cookies.types';

export const cookies: Cookies = {
  async clearAll() {
    const { default: CookieManager } = await import('@preeternal/react-native-cookie-manager');
    await CookieManager.clearAllStores();
  },
};
