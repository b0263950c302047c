/** A chunk of its own, so it needs a connection the first time. */
export const loadScript = async () => (await import('./script')).RUNTIME_SCRIPT;
