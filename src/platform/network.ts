import NetInfo from '@react-native-community/netinfo';

import type { Network } from './network.types';

// The connection alone counts: no requests to an outside address to try it.
NetInfo.configure({ reachabilityShouldRun: () => false });

export const network: Network = {
  async isConnected() {
    const { isConnected } = await NetInfo.fetch();
    return isConnected !== false;
  },
  subscribe: listener => NetInfo.addEventListener(({ isConnected }) => listener(isConnected !== false)),
};
