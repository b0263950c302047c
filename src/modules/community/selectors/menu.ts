import { createSelector } from '@reduxjs/toolkit';

import { createFlagSelector } from '#/core/store/flags';
import type { RootState } from '#/core/store/state';
import { isLongEnoughToSearch, normalizeString } from '#/kit/text/plainText';

import { DIRECT_CONVERSATION_ENTITY_ID, FLAGS } from '../constants';
import type { CommunityBoard, CommunityTalk } from '../types';
import { getCommunityBoardName, getCommunityEntityName, getCommunityTalkName } from '../utils';
import { boardSelector, boardsSelector, entitiesSelector, talkSelector, talksSelector } from './records';

export type MenuTalkItem = Pick<
  CommunityTalk,
  'isBoard' | 'isPrivateTalk' | 'picture' | 'firstName' | 'lastName' | 'userId'
> & { talkId: number; talkTitle: string; isFocused: boolean; nbUnread?: number };

export type MenuBoardItem = Pick<CommunityBoard, 'picture' | 'isGeneral'> & {
  boardId: number;
  boardTitle: string;
  isFocused: boolean;
  talks: MenuTalkItem[];
  /** Only while the board's talks are hidden. */
  nbUnread?: number;
};

export type MenuEntityItem = {
  entityId: number;
  entityTitle: string;
  isOpen: boolean;
  boards: MenuBoardItem[];
};

const navSelector = (state: RootState) => state.communitynav;

export const currentTalkIdSelector = (state: RootState) => navSelector(state).currentTalkId;
export const currentBoardIdSelector = (state: RootState) => navSelector(state).currentBoardId;
export const currentEntityIdSelector = (state: RootState) => navSelector(state).currentEntityId;
export const isSearchModeSelector = (state: RootState) => isLongEnoughToSearch(navSelector(state).searchTerm);

/** Set from the tap on a direct message's notification until its talk is open. */
export const isRedirectingSelector = createFlagSelector(FLAGS.COMMUNITY_REDIRECT_LOADING);
export const isRedirectedFromSelector = (state: RootState, talkId: number) =>
  isRedirectingSelector(state) && navSelector(state).notifiedTalkId !== talkId;

const menuSourceSelector = createSelector(
  [entitiesSelector, boardsSelector, talksSelector, navSelector],
  (entities, boards, talks, nav) => ({ entities, boards, talks, nav }),
);

type MenuSource = ReturnType<typeof menuSourceSelector>;

/** The talks to show under a board; undefined leaves the board out. */
type TalksFilter = (place: {
  entityId: number;
  boardId: number;
  board: CommunityBoard;
  talkIds: number[];
}) => number[] | undefined;

const getBoardName = (board: CommunityBoard, suffix?: string | null) =>
  getCommunityBoardName(board.boardTitle, board.isInternal || board.isGeneral, suffix);

function toTalkItem({ talks, nav }: MenuSource, talkId: number): MenuTalkItem {
  const { talkTitle, partnerName, isBoard, isPrivateTalk, picture, firstName, lastName, userId } =
    talks.items[talkId] ?? {};
  return {
    talkId,
    talkTitle: getCommunityTalkName(talkTitle, isBoard, partnerName),
    isFocused: talkId === nav.currentTalkId,
    nbUnread: talks.unreadMessagesCount[talkId] || undefined,
    isBoard,
    isPrivateTalk,
    picture,
    firstName,
    lastName,
    userId,
  };
}

function toBoardItems(source: MenuSource, entityId: number, filter: TalksFilter): MenuBoardItem[] {
  const { entities, boards, talks, nav } = source;
  return (entities.items[entityId]?.boards ?? []).flatMap(boardId => {
    const board = boards.items[boardId];
    if (!board) return [];
    const talkIds = board.talks.filter(id => talks.items[id]);
    const shownIds = filter({ entityId, boardId, board, talkIds });
    if (!shownIds) return [];
    const unread = talkIds.reduce((sum, id) => sum + (talks.unreadMessagesCount[id] ?? 0), 0);
    return {
      boardId,
      boardTitle: getBoardName(board),
      isFocused: boardId === nav.currentBoardId,
      talks: shownIds.map(id => toTalkItem(source, id)),
      nbUnread: shownIds.length === 0 && unread > 0 ? unread : undefined,
      picture: board.picture,
      isGeneral: board.isGeneral,
    };
  });
}

function buildMenu(source: MenuSource, closedIds: number[], filter: TalksFilter, alwaysShownId?: number) {
  return source.entities.list.flatMap((entityId): MenuEntityItem | never[] => {
    const entity = source.entities.items[entityId];
    const boards = toBoardItems(source, entityId, filter);
    if (!entity || (boards.length === 0 && entityId !== alwaysShownId)) return [];
    const isOpen = !closedIds.includes(entityId);
    const entityTitle = getCommunityEntityName(entity.entityTitle);
    return { entityId, entityTitle, isOpen, boards: isOpen ? boards : [] };
  });
}

const menuWithoutSearchSelector = createSelector(menuSourceSelector, source => {
  const { openedBoards, closedEntities } = source.nav;
  const filter: TalksFilter = ({ entityId, boardId, talkIds }) => {
    if (talkIds.length === 0) return undefined;
    return entityId === DIRECT_CONVERSATION_ENTITY_ID || openedBoards.includes(boardId) ? talkIds : [];
  };
  return buildMenu(source, closedEntities, filter, DIRECT_CONVERSATION_ENTITY_ID);
});

const menuWithSearchSelector = createSelector(menuSourceSelector, source => {
  const { searchTerm, searchOpenedBoards, searchClosedEntities } = source.nav;
  const search = normalizeString(searchTerm);
  const matches = (title?: string) => normalizeString(title).includes(search);
  return buildMenu(source, searchClosedEntities, ({ entityId, boardId, board, talkIds }) => {
    const shownIds = searchOpenedBoards.includes(boardId)
      ? talkIds
      : talkIds.filter(id => matches(source.talks.items[id]?.talkTitle));
    const isBoardMatch = entityId !== DIRECT_CONVERSATION_ENTITY_ID && matches(board.boardTitle);
    return isBoardMatch || shownIds.length > 0 ? shownIds : undefined;
  });
});

export const menuSelector = (state: RootState) =>
  isSearchModeSelector(state) ? menuWithSearchSelector(state) : menuWithoutSearchSelector(state);

export function talkNavSelector(state: RootState, boardId: number | undefined, talkId: number) {
  const board = boardSelector(state, boardId);
  const talk = talkSelector(state, talkId);
  if (!board || !talk) return { talkTitle: '', isDefaultTalkOfBoard: false };
  return talk.isBoard
    ? { talkTitle: getBoardName(board, talk.partnerName), isDefaultTalkOfBoard: true }
    : {
        talkTitle: getCommunityTalkName(talk.talkTitle, false, talk.partnerName),
        isDefaultTalkOfBoard: false,
      };
}
