import { useState } from 'react';

import { isConnectedSelector } from '#/core/store/connection';
import { useAppStore } from '#/core/store/hooks';
import type { StepBodyProps } from '#/modules/learning';

import { ScormOfflinePlayer } from './ScormOfflinePlayer';
import { ScormOnlinePlayer } from './ScormOnlinePlayer';

/** Chooses the player once: a change of connection must not restart the package. */
export function ScormStepBody(props: StepBodyProps) {
  const store = useAppStore();
  const [wasOnline] = useState(() => isConnectedSelector(store.getState()));
  return wasOnline ? <ScormOnlinePlayer {...props} /> : <ScormOfflinePlayer {...props} />;
}
