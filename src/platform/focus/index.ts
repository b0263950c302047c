import { AccessibilityInfo } from 'react-native';

import type { Focus } from './types';

export const focus: Focus = {
  moveInto: view => AccessibilityInfo.sendAccessibilityEvent(view, 'focus'),
  // The navigators hide inactive screens themselves.
  suspend: () => () => {},
};
