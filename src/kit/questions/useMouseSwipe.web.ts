/*
 * Scrolls a snapping list sideways while the mouse is pressed and reports the slide to settle on.
 * The hook takes the list's DOM node after mount and puts listeners on it and on the window, which
 * share the current press and whether it has become a drag. Pressing records the start, moving
 * scrolls the row, and releasing picks the slide. One abort signal removes all the listeners when
 * the effect is cleaned up.
 */
import { useEffect, useEffectEvent } from 'react';

import { isRTLMode } from '#/core/i18n/locales';

import type { UseMouseSwipe } from './useMouseSwipe.types';

const DRAG_SLOP = 10;
const SWIPE_DISTANCE = 50;
const SETTLE_DURATION = 600;
/** Elements that use a drag themselves. */
const DRAGGABLE = 'input, textarea, video, [data-draggable="true"]';

function followMouse(
  row: HTMLElement,
  signal: AbortSignal,
  getIndex: () => number,
  onSwipe: (target: number) => void,
) {
  let press: { x: number; scrollLeft: number; index: number } | undefined;
  let hasDragged = false;
  const { scrollSnapType } = row.style;
  let settling: ReturnType<typeof setTimeout> | undefined;

  const start = ({ pointerType, button, target, clientX }: PointerEvent) => {
    hasDragged = false;
    if (pointerType !== 'mouse' || button !== 0) return;
    if (target instanceof Element && target.closest(DRAGGABLE)) return;
    press = { x: clientX, scrollLeft: row.scrollLeft, index: getIndex() };
  };
  const move = ({ clientX }: PointerEvent) => {
    // Under 10 px the press still counts as a click; once a drag has begun, going back under that
    // distance is followed too.
    if (!press || (!hasDragged && Math.abs(clientX - press.x) < DRAG_SLOP)) return;
    hasDragged = true;
    // A new drag within 600 ms of the last one cancels the pending restore, or snapping would
    // return in the middle of it.
    clearTimeout(settling);
    getSelection()?.removeAllRanges();
    // Snapping would pull the row back after every move.
    row.style.scrollSnapType = 'none';
    row.scrollLeft = press.scrollLeft - (clientX - press.x);
  };
  const end = ({ clientX }: PointerEvent) => {
    if (press && hasDragged) {
      // Pressed on slide 2 and dragged from x 300 to 240, forwards is 60, so the target is 3, or 1
      // in right-to-left mode; a drag of 30 px gives 2 again.
      const forwards = (press.x - clientX) * (isRTLMode() ? -1 : 1);
      onSwipe(press.index + (Math.abs(forwards) < SWIPE_DISTANCE ? 0 : Math.sign(forwards)));
      settling = setTimeout(() => (row.style.scrollSnapType = scrollSnapType), SETTLE_DURATION);
      // After the click that follows this event.
      setTimeout(() => (hasDragged = false));
    }
    press = undefined;
  };

  row.addEventListener('pointerdown', start, { signal });
  row.addEventListener('dragstart', event => press && event.preventDefault(), { signal });
  // Capturing stops the click before it reaches the handlers inside a slide.
  row.addEventListener('click', event => hasDragged && event.stopPropagation(), { signal, capture: true });
  window.addEventListener('pointermove', move, { signal });
  window.addEventListener('pointerup', end, { signal });
}

/** Lets a mouse drag a snapping list, as a finger does. */
export const useMouseSwipe: UseMouseSwipe = (list, index, onSwipe) => {
  // Effect events read the latest index and callback, so a change of slide doesn't rebind the
  // listeners and lose a press.
  const getIndex = useEffectEvent(() => index);
  const report = useEffectEvent(onSwipe);
  useEffect(() => {
    const row: unknown = list.current?.getScrollableNode();
    if (!(row instanceof HTMLElement)) return;
    const listeners = new AbortController();
    followMouse(
      row,
      listeners.signal,
      () => getIndex(),
      target => report(target),
    );
    return () => listeners.abort();
  }, [list]);
};
