import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';

import type { Splash } from './types';

export const splash: Splash = {
  keep() {
    // Refused when there is none, as after a restart of the application's code.
    preventAutoHideAsync().catch(() => {});
  },
  async hide() {
    await hideAsync();
  },
};
