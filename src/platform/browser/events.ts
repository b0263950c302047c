/**
 * What only a device receives, such as push messages and links while the application runs, reaches the
 * browser's versions through the window, from a test or from the console:
 * `window.dispatchEvent(new CustomEvent('device:link', { detail: 'https://...' }))`.
 */
export const onDeviceEvent = (name: string, listener: (detail: unknown) => void) => {
  const receive = (event: Event) => {
    if (event instanceof CustomEvent) listener(event.detail);
  };
  window.addEventListener(`device:${name}`, receive);
  return () => window.removeEventListener(`device:${name}`, receive);
};
