import type { Focus } from './types';

const HIDDEN = '[aria-hidden="true"]';

function isDialogInTheWay(box: HTMLElement) {
  const dialog = document.activeElement?.closest('[role="dialog"], [role="alertdialog"]');
  return Boolean(dialog && !dialog.contains(box) && !dialog.closest(HIDDEN));
}

export const focus: Focus = {
  /** Prefers an invalid field, then whatever has the focus inside, then the view's own heading. */
  moveInto(view) {
    const box: unknown = view;
    if (!(box instanceof HTMLElement) || box.closest(HIDDEN) || isDialogInTheWay(box)) return;

    const invalidField = box.querySelector<HTMLElement>('[aria-invalid="true"]');
    if (invalidField) return invalidField.focus();
    if (box.contains(document.activeElement)) return;

    const target = box.querySelector<HTMLElement>(':scope > h1') ?? box;
    // Not a control, so it is no tab stop and shows no ring.
    target.tabIndex = -1;
    target.style.outline = 'none';
    target.focus({ preventScroll: true });
  },
};
