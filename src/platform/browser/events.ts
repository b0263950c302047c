/**
 * What only a device receives (links while the application runs, push messages) reaches the browser's version
 * as events of the window: `window.dispatchEvent(new CustomEvent('device:link', { detail: url }))`.
 */
export const onDeviceEvent = (name: string, listener: (detail: unknown) => void) => {
  const receive = (event: Event) => {
    if (event instanceof CustomEvent) {
      listener(event.detail);
    }
  };
  window.addEventListener(`device:${name}`, receive);
  return () => window.removeEventListener(`device:${name}`, receive);
};
