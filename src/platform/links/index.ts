import { Linking, Platform } from 'react-native';

import type { Links } from './types';

export const links: Links = {
  async open(url) {
    await Linking.openURL(url);
  },
  reserveWindow: () => ({ open: url => links.open(url), release() {} }),
  mapSearchUrl: address => `${Platform.OS === 'ios' ? 'maps:' : 'geo:0,0'}?q=${encodeURIComponent(address)}`,
  initialUrl: () => Linking.getInitialURL(),
  subscribe(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription.remove();
  },
};
