import { createAction } from '@reduxjs/toolkit';

import { noPayload } from '#/core/store/noPayload';

const withEntityId = (entityId: number) => ({ payload: { entityId } });
const withBoardId = (boardId: number) => ({ payload: { boardId } });

export const storeCurrentTalk = createAction(
  'STORE_CURRENT_TALK',
  (talkId: number, boardId: number | undefined, entityId: number) => ({
    payload: { talkId, boardId, entityId },
  }),
);

export const onEntityPress = createAction('ON_ENTITY_PRESS', withEntityId);
export const onBoardPress = createAction('ON_BOARD_PRESS', withBoardId);
/** With `isGoBack` the talk is opened even if it is the current one. */
export const onTalkPress = createAction(
  'ON_TALK_PRESS',
  (talkId: number, boardId: number | undefined, entityId: number, isGoBack: boolean = false) => ({
    payload: { talkId, boardId, entityId, isGoBack },
  }),
);

export const toggleEntityVisibility = createAction('TOGGLE_ENTITY_VISIBILITY', withEntityId);
export const openBoard = createAction('OPEN_BOARD', (boardId: number, closeOtherBoards: boolean = false) => ({
  payload: { boardId, closeOtherBoards },
}));
export const toggleBoard = createAction(
  'TOGGLE_BOARD',
  (boardId: number, closeOtherBoards: boolean = true) => ({ payload: { boardId, closeOtherBoards } }),
);
export const closeAllBoards = createAction('CLOSE_ALL_BOARDS', noPayload);

export const updateSearch = createAction('UPDATE_SEARCH', (searchTerm: string) => ({
  payload: { searchTerm },
}));
export const toggleSearchEntityVisibility = createAction('TOGGLE_SEARCH_ENTITY_VISIBILITY', withEntityId);
export const toggleSearchBoard = createAction('TOGGLE_SEARCH_BOARD', withBoardId);
