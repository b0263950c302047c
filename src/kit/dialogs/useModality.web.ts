import { useEffect, useEffectEvent, useRef } from 'react';
import type { View } from 'react-native';

import { focus } from '#/platform/focus';

const FOCUSABLE = [
  'a[href]',
  'button',
  'input',
  'select',
  'textarea',
  'iframe',
  'video[controls]',
  '[tabindex="0"]',
]
  .map(selector => `${selector}:not([disabled], [tabindex="-1"])`)
  .join();

/** The open modals, the latest last. */
const openBoxes = new Set<HTMLElement>();

/** The focus falls to the body when its control is removed or disabled. The top modal still gets the keys. */
const getActiveBox = () =>
  [...openBoxes].findLast(
    box =>
      box.contains(document.activeElement) ||
      (document.activeElement === document.body && !box.closest('[inert]')),
  );

function keepFocusInside(box: HTMLElement, event: KeyboardEvent) {
  const elements = [...box.querySelectorAll<HTMLElement>(FOCUSABLE)];
  const [first, last] = [elements[0], elements.at(-1)];
  const wrap = () => (event.shiftKey ? last : first)?.focus();
  if (document.activeElement === document.body) {
    // Only the browser knows where the removed control was, so it moves first.
    setTimeout(() => !box.contains(document.activeElement) && wrap());
    return;
  }
  const isLeaving = document.activeElement === (event.shiftKey ? first : last);
  const isAtTheStart = event.shiftKey && document.activeElement === box;
  if (elements.length > 0 && !isLeaving && !isAtTheStart) return;
  event.preventDefault();
  wrap();
}

/**
 * While a modal is open, traps focus in it and closes it on Escape. Restores focus afterwards. Returns a ref
 * for its root view.
 */
export function useModality(isOpen: boolean, onRequestClose: () => void) {
  const ref = useRef<View>(null);
  const requestClose = useEffectEvent(onRequestClose);

  useEffect(() => {
    const view = ref.current;
    const box: unknown = view;
    if (!isOpen || !view || !(box instanceof HTMLElement)) return;
    const release = focus.borrow(view);
    const handleKey = (event: KeyboardEvent) => {
      if (event.isComposing || getActiveBox() !== box) return;
      if (event.key === 'Escape') requestClose();
      if (event.key === 'Tab') keepFocusInside(box, event);
    };
    openBoxes.add(box);
    // Text fields stop key events from bubbling.
    document.addEventListener('keydown', handleKey, true);
    return () => {
      openBoxes.delete(box);
      document.removeEventListener('keydown', handleKey, true);
      release();
    };
  }, [isOpen]);

  return ref;
}
