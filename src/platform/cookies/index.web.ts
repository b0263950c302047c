import type { Cookies } from './types';

export const cookies: Cookies = {
  /** Only this origin's cookies: a page can't clear those of other origins. */
  async clearAll() {
    for (const cookie of document.cookie.split(';')) {
      const name = cookie.split('=')[0]?.trim();
      if (name) {
        document.cookie = `${name}=; expires=Thu, 01 Jan 1970 00:00:00 GMT; path=/`;
      }
    }
  },
};
