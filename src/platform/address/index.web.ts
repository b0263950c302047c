import type { Address } from './types';

export const address: Address = {
  current: () => `${window.location.pathname}${window.location.search}`,
  isOwn: () => window.history.state !== null,
};
