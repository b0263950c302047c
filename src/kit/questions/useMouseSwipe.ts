import type { UseMouseSwipe } from './useMouseSwipe.types';

/** Devices scroll a list by dragging with any pointer. */
export const useMouseSwipe: UseMouseSwipe = () => {};
