import type { Updates } from './types';

export const updates: Updates = {
  installedUpdate: async () => null,
  // The browser loads the newest version with the page.
  checkOnResume: () => () => {},
  async restart() {
    window.location.reload();
  },
};
