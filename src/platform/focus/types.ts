import type { View } from 'react-native';

export interface Focus {
  /** Moves the keyboard focus (browser) or the screen reader's focus (devices) into a view, or to a control. */
  moveInto(view: View): void;
  /** `moveInto` for a view whose focused control was removed, unless the focus has moved elsewhere since. */
  moveIntoIfLost(view: View): void;
  /** Moves the focus into a modal view. The returned function gives it back. */
  borrow(view: View): () => void;
  /** Refocuses a control that lost the focus by being disabled. */
  recover(view: View): void;
  /** Takes a view's controls out of the tab order. The returned function restores them. */
  suspend(view: View): () => void;
}
