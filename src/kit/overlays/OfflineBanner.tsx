import { useCallback } from 'react';

import { CrashReporter } from '#/core/services/CrashReporter';
import { isConnectedSelector, storeConnectionState } from '#/core/store/connection';
import { isStartingSelector } from '#/core/store/flags';
import { useAppSelector, useAppStore } from '#/core/store/hooks';
import { goOffline, goOnline } from '#/core/store/offlineQueue';

import { OfflineBannerView } from './OfflineBannerView';

/** Reports connectivity to the store and the offline queue. */
export function OfflineBanner() {
  const store = useAppStore();
  const isConnected = useAppSelector(isConnectedSelector);
  // Renders again after startup, which sets the language.
  useAppSelector(isStartingSelector);

  const handleConnectionState = useCallback(
    (connected: boolean) => {
      // The OS also sends events when nothing has changed.
      if (connected === isConnectedSelector(store.getState())) return;
      store.dispatch(storeConnectionState(connected));
      store.dispatch(connected ? goOnline() : goOffline());
      CrashReporter.captureConnectionBreadcrumb(connected);
    },
    [store],
  );

  return <OfflineBannerView isConnected={isConnected} handleConnectionState={handleConnectionState} />;
}
