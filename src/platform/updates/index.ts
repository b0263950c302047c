import { reloadAppAsync } from 'expo';
import * as ExpoUpdates from 'expo-updates';

import { appState } from '#/platform/appState';
import type { Updates } from './types';

const fetchNewUpdate = async () => {
  const { isAvailable } = await ExpoUpdates.checkForUpdateAsync();
  if (isAvailable) {
    await ExpoUpdates.fetchUpdateAsync();
  }
};

export const updates: Updates = {
  async installedUpdate() {
    const { isEnabled, isEmbeddedLaunch, updateId } = ExpoUpdates;
    return isEnabled && !isEmbeddedLaunch && updateId ? { id: updateId } : null;
  },
  checkOnResume() {
    if (!ExpoUpdates.isEnabled) {
      return () => {};
    }
    let checking = false;
    return appState.subscribe(state => {
      if (state !== 'active' || checking) {
        return;
      }
      checking = true;
      fetchNewUpdate()
        .catch((error: unknown) => console.warn('Failed to check for an update', error))
        .finally(() => {
          checking = false;
        });
    });
  },
  async restart() {
    await (ExpoUpdates.isEnabled ? ExpoUpdates.reloadAsync() : reloadAppAsync());
  },
};
