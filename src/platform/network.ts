import NetInfo from '@react-native-community/netinfo';

import type { Network } from './network.types';

export const network: Network = {
  async isConnected() {
    const { isConnected } = await NetInfo.fetch();
    return isConnected !== false;
  },
  subscribe: listener => NetInfo.addEventListener(({ isConnected }) => listener(isConnected !== false)),
};
