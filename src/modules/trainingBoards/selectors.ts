import { createSelector } from '@reduxjs/toolkit';

import { i18n } from '#/core/i18n/i18n';
import type { RootState } from '#/core/store/state';

export const trainingBoardsTrainingIdSelector = (state: RootState) => state.training_boards.trainingId;
const trainingBoardsListSelector = (state: RootState) => state.training_boards.list;
export const trainingBoardsNextCursorSelector = (state: RootState) => state.training_boards.nextCursor;
export const trainingBoardsSearchTermSelector = (state: RootState) => state.training_boards.searchTerm;

const getDisplayTalkType = (type: string, role?: string) => {
  if (type === 'User') return i18n.t(`roles.${role}`);
  if (type === 'Board' || type === 'Talk')
    return i18n.t(`share_training_community_types.${type.toLowerCase()}`);
  console.warn(`getDisplayTalkType | No type was found by ${type}`);
  return type;
};

export const trainingBoardSelector = createSelector(
  [(state: RootState, key: string) => state.training_boards.items[key]],
  target => {
    if (!target) return undefined;
    const { type, role, firstName, lastName, ...fields } = target;
    return {
      ...fields,
      type: type.toLowerCase(),
      displayType: getDisplayTalkType(type, role),
      initials: { firstName, lastName },
    };
  },
);

/** The keys of the training's targets. Each row selects its own target and sharing flag. */
export const trainingBoardsGenerator = (trainingId: number) =>
  createSelector([trainingBoardsListSelector, trainingBoardsTrainingIdSelector], (list, storedId) =>
    storedId === trainingId ? [...new Set(list)] : [],
  );
