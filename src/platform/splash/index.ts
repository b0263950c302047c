import { hideAsync, preventAutoHideAsync, setOptions } from 'expo-splash-screen';

import type { Splash } from './types';

export const splash: Splash = {
  keep() {
    // Rejects when there is no splash screen, such as after a JS reload.
    preventAutoHideAsync().catch(() => {});
  },
  async hide() {
    // If the app was left while it started, Android 12 and 13 have dropped the listener that removes the splash
    // screen. This adds it again.
    setOptions({});
    await hideAsync();
  },
};
