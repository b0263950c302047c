import { type KeyboardEvent, useState } from 'react';

import type { HotSpotMarker } from '#/modules/learning';

const STEP = 0.025;
const CENTRE = { x: 0.5, y: 0.5 };
const MOVES = new Map([
  ['ArrowLeft', { x: -STEP, y: 0 }],
  ['ArrowRight', { x: STEP, y: 0 }],
  ['ArrowUp', { x: 0, y: -STEP }],
  ['ArrowDown', { x: 0, y: STEP }],
]);

export const clampToImage = ({ x, y }: HotSpotMarker) => ({
  x: Math.min(Math.max(x, 0), 1),
  y: Math.min(Math.max(y, 0), 1),
});

/** A point that the arrow keys move over an image. It is undefined unless the keyboard is used on the image. */
export function useKeyboardCursor() {
  const [cursor, setCursor] = useState<HotSpotMarker>();
  const cursorProps = {
    onKeyDown: (event: KeyboardEvent) => {
      const move = MOVES.get(event.key);
      if (!move) return;
      event.preventDefault();
      setCursor(({ x, y } = CENTRE) => clampToImage({ x: x + move.x, y: y + move.y }));
    },
    // Also fires for the Tab that brought the focus here.
    onKeyUp: () => setCursor(current => current ?? CENTRE),
    onBlur: () => setCursor(undefined),
  };
  return { cursor, cursorProps };
}
