import type { Focus } from './types';

const HIDDEN = '[aria-hidden="true"]';

/** An open dialog keeps the focus, and so does a field outside the view, such as a header's search box. */
function isFocusHeldElsewhere(box: HTMLElement) {
  const holder = document.activeElement?.closest('[role="dialog"], [role="alertdialog"], input, textarea');
  return Boolean(holder && !holder.contains(box) && !box.contains(holder) && !holder.closest(HIDDEN));
}

/** The control that last had the focus on each screen. Fields are left out: they would open the keyboard. */
const lastControls = new WeakMap<Element, HTMLElement>();
/** Outlasts `activeElement`, which becomes the body when the control is disabled or removed. */
let lastFocused: HTMLElement | undefined;
const isFocusLost = () => document.activeElement === document.body;

document.addEventListener('focusin', ({ target }) => {
  if (!(target instanceof HTMLElement)) return;
  lastFocused = target;
  const screen = target.closest('main');
  if (!screen) return;
  if (target.matches('input, textarea')) lastControls.delete(screen);
  else lastControls.set(screen, target);
});

/** Not a control, so it gets no tab stop or focus ring. */
function focusContainer(element: HTMLElement) {
  element.tabIndex = -1;
  element.style.outline = 'none';
  element.focus({ preventScroll: true });
}

export const focus: Focus = {
  /** Prefers an invalid field, then whatever has or had the focus inside, then the view's own heading. */
  moveInto(view) {
    const box: unknown = view;
    if (!(box instanceof HTMLElement) || box.closest(HIDDEN) || isFocusHeldElsewhere(box)) return;
    const isControl = box.tabIndex >= 0;
    if (isControl) return box.focus();

    const invalidField = box.querySelector<HTMLElement>('[aria-invalid="true"]');
    if (invalidField) return invalidField.focus();
    if (!box.contains(document.activeElement)) lastControls.get(box)?.focus({ preventScroll: true });
    if (box.contains(document.activeElement)) return;

    focusContainer(box.querySelector<HTMLElement>(':scope > h1') ?? box);
  },

  moveIntoIfLost(view) {
    if (isFocusLost()) focus.moveInto(view);
  },

  borrow(view) {
    const box: unknown = view;
    if (!(box instanceof HTMLElement)) return () => {};
    // A field that was blurred to close the keyboard must not open it again.
    const opener = isFocusLost() && lastFocused?.matches('input, textarea') ? undefined : lastFocused;
    const screen = box.closest('main');
    if (!box.contains(document.activeElement)) focusContainer(box);
    return () => {
      const isStillHere = () => isFocusLost() || box.contains(document.activeElement);
      if (isStillHere()) opener?.focus({ preventScroll: true });
      // The opener may be gone by now.
      if (screen && isStillHere() && document.activeElement !== opener) focusContainer(screen);
    };
  },

  recover(view) {
    const control: unknown = view;
    if (isFocusLost() && control === lastFocused) lastFocused?.focus({ preventScroll: true });
  },

  suspend(view) {
    const box: unknown = view;
    if (!(box instanceof HTMLElement)) return () => {};
    box.inert = true;
    return () => {
      box.inert = false;
    };
  },
};
