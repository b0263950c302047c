import { createSelector } from '@reduxjs/toolkit';

import type { Id } from '#/core/api/values';
import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { isConnectedSelector } from '#/core/store/connection';
import type { RootState } from '#/core/store/state';
import { customizationSelectorFormatted } from '#/kit/theme/customization';

import { DIRECT_CONVERSATION_ENTITY_ID } from '../constants';
import type { CommunityMessage, TalkTarget } from '../types';
import { getBoardIdOfDirectMessages, getTalkIdsOfDirectMessages, toId } from '../utils';

const NO_MESSAGE: CommunityMessage = {};
const HIGHEST_BADGE_COUNT = 9;

export const entitiesSelector = (state: RootState) => state.community.entities;
export const boardsSelector = (state: RootState) => state.community.boards;
export const talksSelector = (state: RootState) => state.community.talks;
export const messagesSelector = (state: RootState) => state.community.messages;
export const usersSelector = (state: RootState) => state.community.users;
const usersOnlineSelector = (state: RootState) => state.community.usersOnline;
export const membersSelector = (state: RootState) => state.community.members;
export const allReactionsSelector = (state: RootState) => state.community.allReactions;
export const lastShownUserSelector = (state: RootState) => usersSelector(state).lastShownUser;
export const unreadMessagesCountSelector = (state: RootState) => talksSelector(state).unreadMessagesCount;

/** Offline, nobody counts as online: the list is no longer kept up to date. */
export const isUserOnlineSelector = (state: RootState, userId?: Id) =>
  isConnectedSelector(state) && usersOnlineSelector(state).includes(String(userId));

export const boardSelector = (state: RootState, boardId?: number) =>
  boardId === undefined ? undefined : boardsSelector(state).items[boardId];
export const talkSelector = (state: RootState, talkId: number) => talksSelector(state).items[talkId];
export const messageSelector = (state: RootState, messageId: number) =>
  messagesSelector(state).items[messageId] ?? NO_MESSAGE;

export const directMessagesBoardIdSelector = (state: RootState) =>
  getBoardIdOfDirectMessages(entitiesSelector(state));
export const directTalkIdsSelector = (state: RootState) =>
  getTalkIdsOfDirectMessages(entitiesSelector(state), boardsSelector(state));
/** A talk that the menu never listed counts too: it is a conversation older than the listed ones. */
export function isDirectTalkSelector(state: RootState, talkId: number) {
  const talk = talkSelector(state, talkId);
  return talk?.isBoard === undefined || talk.userId !== undefined;
}

export const talkLastFetchDateSelector = (state: RootState, talkId: number) =>
  talkSelector(state, talkId)?.lastFetchDate ?? null;
/** The oldest stored message, which is the paging cursor. */
export const talkLastMessageIdSelector = (state: RootState, talkId: number) =>
  talkSelector(state, talkId)?.messages?.[0];
export const membersListLastFetchDateSelector = (state: RootState, talkId: number) =>
  talkSelector(state, talkId)?.members?.lastFetchDate ?? null;
export const messageContentSelector = (state: RootState, messageId: number) =>
  messageSelector(state, messageId).content ?? '';
export const filesSelector = (state: RootState, messageId: number) =>
  Object.values(messageSelector(state, messageId).files ?? {});

export const canPostMessageSelector = (state: RootState, talkId: number) =>
  Boolean(talkSelector(state, talkId)?.canPostMessage);
export const canReactSelector = (state: RootState, talkId: number) =>
  Boolean(talkSelector(state, talkId)?.canReactMessageOnSelectedTalk);
export const canEditMessageSelector = (state: RootState, messageId: number) =>
  Boolean(messageSelector(state, messageId).canEditMessage);
export const canDeleteMessageSelector = (state: RootState, messageId: number) =>
  Boolean(messageSelector(state, messageId).canDeleteMessage);
export const canAnswerMessageSelector = (state: RootState, messageId: number) =>
  Boolean(messageSelector(state, messageId).canAnswerMessage);

export const canSendDirectMessageToUserSelector = (state: RootState, messageId: number, entityId: number) =>
  entityId !== DIRECT_CONVERSATION_ENTITY_ID &&
  messageSelector(state, messageId).iduser !== toId(userIdSelector(state));

const directMessagesSettingSelector = settingGenerator('communication', 'communitydirectmessagesaccess');

export const canSendDirectMessageSelector = (state: RootState, entityId: number) =>
  entityId !== DIRECT_CONVERSATION_ENTITY_ID && Boolean(directMessagesSettingSelector(state));

export const hasAccessToCommunitySelector = (state: RootState) =>
  customizationSelectorFormatted(state).communityActivated;

export const displayMembersListSelector = (
  state: RootState,
  { entityId, boardId }: { entityId: number; boardId?: number },
) => entityId !== DIRECT_CONVERSATION_ENTITY_ID && boardSelector(state, boardId)?.isGeneral === false;

export const isDefaultBoardSelector = (state: RootState, talkId: number) =>
  Boolean(talkSelector(state, talkId)?.isBoard);
export const isPrivateTalkSelector = (state: RootState, talkId: number) =>
  talkSelector(state, talkId)?.isPrivateTalk === true;
export const isPublicTalkSelector = (state: RootState, talkId: number) =>
  talkSelector(state, talkId)?.isPrivateTalk === false;

/** Every stored talk of the menu with its place, in menu order. */
const menuTalksSelector = createSelector(
  [entitiesSelector, boardsSelector, talksSelector],
  (entities, boards, talks): TalkTarget[] =>
    entities.list.flatMap(entityId =>
      (entities.items[entityId]?.boards ?? []).flatMap(boardId =>
        (boards.items[boardId]?.talks ?? [])
          .filter(talkId => talks.items[talkId])
          .map(talkId => ({ talkId, boardId, entityId })),
      ),
    ),
);

export const talkIdsSelector = createSelector(menuTalksSelector, targets =>
  targets.map(({ talkId }) => talkId),
);

/** The talks with unread messages that the menu, once there is one, doesn't list. */
export const unlistedTalkIdsSelector = createSelector(
  [entitiesSelector, talkIdsSelector, unreadMessagesCountSelector],
  ({ lastFetchDate }, listedIds, counts) =>
    lastFetchDate === null
      ? []
      : Object.keys(counts)
          .map(toId)
          .filter(id => counts[id] && !listedIds.includes(id)),
);

/** Only the first talk of a board can be the default. */
export const defaultTalkSelector = (state: RootState) =>
  menuTalksSelector(state).find(({ talkId, boardId }) => boardSelector(state, boardId)?.talks[0] === talkId);

export const validTalkSelector = (state: RootState, talkId: Id, boardId: Id, entityId: Id) =>
  menuTalksSelector(state).find(
    target =>
      target.talkId === toId(talkId) &&
      target.boardId === toId(boardId) &&
      target.entityId === toId(entityId),
  );

/** The direct-message talk with this user and nobody else. */
export const memberTalkSelector = (state: RootState, userId: Id) =>
  menuTalksSelector(state).find(({ talkId, entityId }) => {
    const others = String(talkSelector(state, talkId)?.memberIdsImplodedExcludingMe);
    return (
      entityId === DIRECT_CONVERSATION_ENTITY_ID && !others.includes(',') && toId(others) === toId(userId)
    );
  });

export const totalUnreadMessagesCountSelector = createSelector(unreadMessagesCountSelector, counts =>
  Object.values(counts).reduce((total, count) => total + count, 0),
);

/** The badge of the community tab: empty when everything is read. */
export const totalUnreadMessagesCountToDisplaySelector = (state: RootState) => {
  const count = totalUnreadMessagesCountSelector(state);
  if (count === 0) return '';
  return count > HIGHEST_BADGE_COUNT ? `+${HIGHEST_BADGE_COUNT}` : String(count);
};
