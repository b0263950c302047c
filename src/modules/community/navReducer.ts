import { createReducer } from '@reduxjs/toolkit';

import { redirectUserToDM } from '#/core/navigation/communityRedirect';

import * as actions from './navActions';
import { toId } from './utils';

type CommunityNavState = {
  currentEntityId: number | null;
  currentBoardId: number | null;
  currentTalkId: number | null;
  /** The talk of the direct-message notification that was tapped last. */
  notifiedTalkId: number | null;
  closedEntities: number[];
  openedBoards: number[];
  searchTerm: string;
  searchClosedEntities: number[];
  searchOpenedBoards: number[];
};

const initialState: CommunityNavState = {
  currentEntityId: null,
  currentBoardId: null,
  currentTalkId: null,
  notifiedTalkId: null,
  closedEntities: [],
  openedBoards: [],
  searchTerm: '',
  searchClosedEntities: [],
  searchOpenedBoards: [],
};

const toggle = (ids: number[], id: number) =>
  ids.includes(id) ? ids.filter(other => other !== id) : [...ids, id];

export const communityNavigationReducer = createReducer(initialState, builder =>
  builder
    .addCase(actions.storeCurrentTalk, (state, { payload }) => {
      state.currentTalkId = payload.talkId;
      state.currentBoardId = payload.boardId ?? null;
      state.currentEntityId = payload.entityId;
    })
    .addCase(redirectUserToDM, (state, { payload }) => {
      state.notifiedTalkId = toId(payload.talkId);
    })
    .addCase(actions.toggleEntityVisibility, (state, { payload }) => {
      state.closedEntities = toggle(state.closedEntities, payload.entityId);
    })
    .addCase(actions.openBoard, (state, { payload: { boardId, closeOtherBoards } }) => {
      if (state.openedBoards.includes(boardId)) return;
      state.openedBoards = closeOtherBoards ? [boardId] : [...state.openedBoards, boardId];
    })
    .addCase(actions.toggleBoard, (state, { payload: { boardId, closeOtherBoards } }) => {
      const opensAlone = closeOtherBoards && !state.openedBoards.includes(boardId);
      state.openedBoards = opensAlone ? [boardId] : toggle(state.openedBoards, boardId);
    })
    .addCase(actions.closeAllBoards, state => {
      state.openedBoards = [];
    })
    .addCase(actions.updateSearch, (state, { payload }) => {
      state.searchTerm = payload.searchTerm;
      state.searchClosedEntities = [];
      state.searchOpenedBoards = [];
    })
    .addCase(actions.toggleSearchEntityVisibility, (state, { payload }) => {
      state.searchClosedEntities = toggle(state.searchClosedEntities, payload.entityId);
    })
    .addCase(actions.toggleSearchBoard, (state, { payload }) => {
      state.searchOpenedBoards = toggle(state.searchOpenedBoards, payload.boardId);
    }),
);
