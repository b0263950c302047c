import NetInfo, { type NetInfoState, NetInfoStateType } from '@react-native-community/netinfo';

import type { Network } from './types';

// The connection alone counts: no requests to an outside address to try it.
NetInfo.configure({ reachabilityShouldRun: () => false });

/** Android calls a connection that it has not looked at yet, or of a kind that it has no name for, unknown. */
const readConnection = ({ type, isConnected }: NetInfoState) =>
  type === NetInfoStateType.unknown || isConnected !== false;

export const network: Network = {
  isConnected: async () => readConnection(await NetInfo.fetch()),
  subscribe: listener => NetInfo.addEventListener(state => listener(readConnection(state))),
};
