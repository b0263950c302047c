import type { UnknownAction } from '@reduxjs/toolkit';

import { i18n } from '#/core/i18n/i18n';
import { ToastService } from '#/core/services/ToastService';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppStore } from '#/core/store/hooks';

/** Dispatches an action that needs the server, or says that the device is offline. Returns whether it did. */
export function useOnlineDispatch() {
  const store = useAppStore();
  return (action: UnknownAction) => {
    const isConnected = isConnectedSelector(store.getState());
    if (isConnected) store.dispatch(action);
    else ToastService.showError(i18n.t('no_connection'));
    return isConnected;
  };
}
