import type { Address } from './address.types';

export const address: Address = { current: () => null, isOwn: () => false };
