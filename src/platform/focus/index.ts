import { AccessibilityInfo } from 'react-native';

import type { Focus } from './types';

export const focus: Focus = {
  moveInto(view) {
    // React Native would send the event before it mounts what was rendered with it.
    setTimeout(() => view.isConnected && AccessibilityInfo.sendAccessibilityEvent(view, 'focus'));
  },
  moveIntoIfLost: view => focus.moveInto(view),
  borrow(view) {
    focus.moveInto(view);
    return () => {};
  },
  // Screen readers stay on a disabled control.
  recover: () => {},
  // The navigators hide inactive screens themselves.
  suspend: () => () => {},
};
