import { keepAwakeDuring } from './index';

/** Keeps the screen on until the returned function is called. */
export function keepAwake() {
  let release = () => {};
  void keepAwakeDuring(new Promise<void>(resolve => (release = resolve)));
  return () => release();
}
