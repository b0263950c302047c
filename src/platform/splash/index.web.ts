import type { Splash } from './types';

/** The id of the page's splash element, if it has one. */
const SPLASH_ID = 'splash';

export const splash: Splash = {
  keep() {},
  async hide() {
    document.getElementById(SPLASH_ID)?.remove();
  },
};
