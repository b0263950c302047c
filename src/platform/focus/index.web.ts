import type { Focus } from './types';

const HIDDEN = '[aria-hidden="true"]';

/** An open dialog keeps the focus, and so does a field outside the view, such as a header's search box. */
function isFocusHeldElsewhere(box: HTMLElement) {
  const holder = document.activeElement?.closest('[role="dialog"], [role="alertdialog"], input, textarea');
  return Boolean(holder && !holder.contains(box) && !box.contains(holder) && !holder.closest(HIDDEN));
}

export const focus: Focus = {
  /** Prefers an invalid field, then whatever has the focus inside, then the view's own heading. */
  moveInto(view) {
    const box: unknown = view;
    if (!(box instanceof HTMLElement) || box.closest(HIDDEN) || isFocusHeldElsewhere(box)) return;

    const invalidField = box.querySelector<HTMLElement>('[aria-invalid="true"]');
    if (invalidField) return invalidField.focus();
    if (box.contains(document.activeElement)) return;

    const target = box.querySelector<HTMLElement>(':scope > h1') ?? box;
    // Not a control, so it is no tab stop and shows no ring.
    target.tabIndex = -1;
    target.style.outline = 'none';
    target.focus({ preventScroll: true });
  },

  /** The control that had the focus gets it back. */
  suspend(view) {
    const box: unknown = view;
    if (!(box instanceof HTMLElement)) return () => {};
    const holder = box.querySelector<HTMLElement>(':focus:not(input, textarea)');
    box.inert = true;
    return () => {
      box.inert = false;
      holder?.focus({ preventScroll: true });
    };
  },
};
