import { useEffect, useEffectEvent, useRef } from 'react';
import type { View } from 'react-native';

const FOCUSABLE = ['a[href]', 'button', 'input', 'select', 'textarea', '[tabindex="0"]']
  .map(selector => `${selector}:not([disabled])`)
  .join();

function keepFocusInside(box: HTMLElement, event: KeyboardEvent) {
  const elements = [...box.querySelectorAll<HTMLElement>(FOCUSABLE)];
  const [first, last] = [elements[0], elements.at(-1)];
  const isLeaving = document.activeElement === (event.shiftKey ? first : last);
  const isAtTheStart = event.shiftKey && document.activeElement === box;
  if (elements.length > 0 && !isLeaving && !isAtTheStart) return;
  event.preventDefault();
  (event.shiftKey ? last : first)?.focus();
}

/**
 * While a modal is open, traps focus in it and closes it on Escape. Restores focus afterwards. Returns a ref
 * for its root view.
 */
export function useModality(isOpen: boolean, onRequestClose: () => void) {
  const ref = useRef<View>(null);
  const requestClose = useEffectEvent(onRequestClose);

  useEffect(() => {
    const box: unknown = ref.current;
    if (!isOpen || !(box instanceof HTMLElement)) return;
    const before = document.activeElement;
    if (!box.contains(before)) box.focus({ preventScroll: true });

    const handleKey = (event: KeyboardEvent) => {
      if (event.key === 'Escape') requestClose();
      if (event.key === 'Tab') keepFocusInside(box, event);
    };
    box.addEventListener('keydown', handleKey);
    return () => {
      box.removeEventListener('keydown', handleKey);
      const isStillHere = document.activeElement === document.body || box.contains(document.activeElement);
      if (isStillHere && before instanceof HTMLElement) before.focus({ preventScroll: true });
    };
  }, [isOpen]);

  return ref;
}
