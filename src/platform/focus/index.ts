import { AccessibilityInfo, type View } from 'react-native';

import type { Focus } from './types';

/**
 * Pages, dialogs and sheets start their opening animation transparent or outside the screen, where screen readers don't
 * find them. This is longer than any of the animations.
 */
const OPENING_TIME = 500;

/** Even without a delay, the timer is needed: React Native would send the event before it mounts the view. */
function sendFocus(view: View, delay: number) {
  setTimeout(() => view.isConnected && AccessibilityInfo.sendAccessibilityEvent(view, 'focus'), delay);
}

export const focus: Focus = {
  moveInto: view => sendFocus(view, OPENING_TIME),
  moveIntoIfLost: view => sendFocus(view, 0),
  borrow(view) {
    focus.moveInto(view);
    return () => {};
  },
  // Screen readers stay on a disabled control.
  recover: () => {},
  // The navigators hide inactive screens themselves.
  suspend: () => () => {},
};
