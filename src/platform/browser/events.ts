/**
 * Simulates device-only events, such as push notifications and incoming links, from a test or the console:
 * `window.dispatchEvent(new CustomEvent('device:link', { detail: 'https://...' }))`.
 */
export const onDeviceEvent = (name: string, listener: (detail: unknown) => void) => {
  const receive = (event: Event) => {
    if (event instanceof CustomEvent) listener(event.detail);
  };
  window.addEventListener(`device:${name}`, receive);
  return () => window.removeEventListener(`device:${name}`, receive);
};
