import { AppState as SystemState, type AppStateStatus } from 'react-native';

import type { ApplicationState, AppState } from './types';

/** iOS reports "unknown" until the first change, and "extension" where the app never runs. */
const readState = (status: AppStateStatus | null): ApplicationState =>
  status === 'background' || status === 'inactive' ? status : 'active';

export const appState: AppState = {
  current: () => readState(SystemState.currentState),
  subscribe(listener) {
    const subscription = SystemState.addEventListener('change', status => listener(readState(status)));
    return () => subscription.remove();
  },
};
