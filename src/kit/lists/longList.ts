/**
 * For lists that can grow to thousands of rows. Every scroll update re-renders all mounted cells, so a window
 * of 9 screens instead of 21, filled in small batches, keeps each task short.
 */
export const LONG_LIST_PROPS = { windowSize: 9, maxToRenderPerBatch: 5, updateCellsBatchingPeriod: 20 };
