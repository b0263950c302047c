import type { KeepAwake } from './types';

export const keepAwake: KeepAwake = () => () => {};
