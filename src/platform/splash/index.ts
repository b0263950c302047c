import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';

import type { Splash } from './types';

export const splash: Splash = {
  keep() {
    // Rejects when there is no splash screen, such as after a JS reload.
    preventAutoHideAsync().catch(() => {});
  },
  async hide() {
    await hideAsync();
  },
};
