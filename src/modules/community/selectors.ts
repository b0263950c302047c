import { createSelector } from '@reduxjs/toolkit';

import type { RootState } from '#/core/store/state';

const HIGHEST_COUNT = 9;

const unreadMessagesCountSelector = (state: RootState) => state.community.talks.unreadMessagesCount;

const totalUnreadMessagesCountSelector = createSelector(unreadMessagesCountSelector, counts =>
  Object.values(counts).reduce((total, count) => total + count, 0),
);

/** The badge of the community's tab: empty when everything is read. */
export const totalUnreadMessagesCountToDisplaySelector = createSelector(
  totalUnreadMessagesCountSelector,
  count => {
    if (count === 0) return '';
    return count > HIGHEST_COUNT ? `+${HIGHEST_COUNT}` : String(count);
  },
);
