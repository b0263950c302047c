import NetInfo, { type NetInfoState, NetInfoStateType } from '@react-native-community/netinfo';

import type { Network } from './types';

// Rely on the connection state alone, without reachability requests to an outside URL.
NetInfo.configure({ reachabilityShouldRun: () => false });

/** Android reports "unknown" for connections it hasn't checked yet or has no type for. */
const readConnection = ({ type, isConnected }: NetInfoState) =>
  type === NetInfoStateType.unknown || isConnected !== false;

export const network: Network = {
  isConnected: async () => readConnection(await NetInfo.fetch()),
  subscribe: listener => NetInfo.addEventListener(state => listener(readConnection(state))),
};
