export const address = {
  current: (): string | null => `${window.location.pathname}${window.location.search}`,
  /** Whether the application wrote the address; otherwise it was typed in, or somebody's link. */
  isOwn: () => window.history.state !== null,
};
