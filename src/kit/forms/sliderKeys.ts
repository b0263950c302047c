import { isRTLMode } from '#/core/i18n/locales';

const steps = new Map([
  ['ArrowUp', 1],
  ['ArrowDown', -1],
  ['ArrowRight', isRTLMode() ? -1 : 1],
  ['ArrowLeft', isRTLMode() ? 1 : -1],
  ['Home', -Infinity],
  ['End', Infinity],
]);

/** How many steps a key moves a slider's thumb. */
export const getArrowKeyStep = (key: string) => steps.get(key);
