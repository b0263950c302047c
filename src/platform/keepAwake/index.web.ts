import type { KeepAwakeDuring } from './types';

export const keepAwakeDuring: KeepAwakeDuring = task => task;
