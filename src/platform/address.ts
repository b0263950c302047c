/** The address that the application shows while it runs: only a browser has one. */
export const address = { current: (): string | null => null, isOwn: () => false };
