import type { Address } from './types';

export const address: Address = { current: () => null, isOwn: () => false };
