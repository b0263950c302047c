import type { Direction } from './types';

const KEY = 'direction';

/** Fixed for the life of the page, as on a device: what `set` keeps holds from the next start. */
const rightToLeft = localStorage.getItem(KEY) === 'rtl';

document.documentElement.dir = rightToLeft ? 'rtl' : 'ltr';

export const direction: Direction = {
  isRTL: () => rightToLeft,
  set: rtl => localStorage.setItem(KEY, rtl ? 'rtl' : 'ltr'),
};
