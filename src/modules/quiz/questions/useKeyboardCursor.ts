import { type KeyboardEvent, useState } from 'react';
import type { AccessibilityActionEvent } from 'react-native';

import type { HotSpotMarker } from '#/modules/learning';

const KEY_STEP = 0.025;
const READER_STEP = 0.1;
export const CENTRE = { x: 0.5, y: 0.5 };
const DIRECTIONS = new Map([
  ['ArrowLeft', { label: '←', x: -1, y: 0 }],
  ['ArrowRight', { label: '→', x: 1, y: 0 }],
  ['ArrowUp', { label: '↑', x: 0, y: -1 }],
  ['ArrowDown', { label: '↓', x: 0, y: 1 }],
]);
/** For screen readers. Arrows need no translation. */
export const CURSOR_ACTIONS = [...DIRECTIONS].map(([name, { label }]) => ({ name, label }));

export const clampToImage = ({ x, y }: HotSpotMarker) => ({
  x: Math.min(Math.max(x, 0), 1),
  y: Math.min(Math.max(y, 0), 1),
});

/** A point that arrow keys or `CURSOR_ACTIONS` move over an image. It is undefined until they are used on the image. */
export function useKeyboardCursor() {
  const [cursor, setCursor] = useState<HotSpotMarker>();
  const move = (name: string, step: number) => {
    const direction = DIRECTIONS.get(name);
    if (!direction) return false;
    setCursor(({ x, y } = CENTRE) => clampToImage({ x: x + step * direction.x, y: y + step * direction.y }));
    return true;
  };
  const cursorProps = {
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
      move(nativeEvent.actionName, READER_STEP),
    onKeyDown: (event: KeyboardEvent) => {
      if (move(event.key, KEY_STEP)) event.preventDefault();
    },
    // Also fires for the Tab that brought the focus here.
    onKeyUp: () => setCursor(current => current ?? CENTRE),
    onBlur: () => setCursor(undefined),
  };
  return { cursor, cursorProps };
}
