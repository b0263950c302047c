import type { Splash } from './types';

/** The page shows its own splash until it is hidden: the element with this id, when the page has one. */
const SPLASH_ID = 'splash';

export const splash: Splash = {
  keep() {},
  async hide() {
    document.getElementById(SPLASH_ID)?.remove();
  },
};
