export const NB_REVIEWS_PER_FETCH = 20;
export const MAX_REVIEWS_FOR_TAB = 5;
