export const address = {
  current: (): string | null => `${window.location.pathname}${window.location.search}`,
};
