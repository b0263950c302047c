import type { Direction } from './types';

const KEY = 'direction';

/** Fixed until the page reloads, as on devices: `set` takes effect at the next launch. */
const rightToLeft = localStorage.getItem(KEY) === 'rtl';

document.documentElement.dir = rightToLeft ? 'rtl' : 'ltr';

export const direction: Direction = {
  isRTL: () => rightToLeft,
  set(rtl) {
    try {
      localStorage.setItem(KEY, rtl ? 'rtl' : 'ltr');
    } catch (error) {
      console.warn('The writing direction could not be stored', error);
    }
  },
};
