import { type ActionReducerMapBuilder, createReducer } from '@reduxjs/toolkit';

import * as actions from './actions';
import type { ById, CommunityMessage, CommunityState } from './types';
import { getDirectMessagesBoard, toId } from './utils';

type Builder = ActionReducerMapBuilder<CommunityState>;

const initialState: CommunityState = {
  users: { list: [], lastShownUser: null },
  entities: { lastFetchDate: null, list: [], items: {} },
  boards: { items: {} },
  talks: { items: {}, unreadMessagesCount: {} },
  messages: { items: {} },
  members: {},
  usersOnline: [],
  allReactions: [],
};

/** A shallow merge per record: nested values are replaced. */
function merge<Item extends object>(stored: ById<Item>, incoming: ById<NoInfer<Item>>) {
  for (const [id, item] of Object.entries(incoming)) stored[toId(id)] = { ...stored[toId(id)], ...item };
}

/** Also stores the messages that these answer, because their own page may never be loaded. */
function mergeMessages(stored: ById<CommunityMessage>, incoming: ById<CommunityMessage>) {
  merge(stored, incoming);
  for (const { answeredMessageId: id, answeredMessage } of Object.values(incoming)) {
    // A listed message, which has reactions, has more fields.
    if (!id || stored[id]?.usersReactions) continue;
    if (answeredMessage && !answeredMessage.isRemoved) merge(stored, { [id]: answeredMessage });
    else delete stored[id];
  }
}

function moveDirectTalkFirst(state: CommunityState, talkId: number) {
  const board = getDirectMessagesBoard(state.entities, state.boards);
  if (board && board.talks.indexOf(talkId) > 0) {
    board.talks = [talkId, ...board.talks.filter(id => id !== talkId)];
  }
}

function applyReaction(
  { list, items }: NonNullable<CommunityMessage['usersReactions']>,
  { reactionId, reactionStatus, ...user }: ReturnType<typeof actions.updateReactions>['payload'],
) {
  const stored = items[reactionId];
  const isAdded = reactionStatus ?? !stored?.reacted;
  if (!isAdded && !stored) return;

  if (!list.includes(reactionId)) list.push(reactionId);
  const users = stored?.reactionsUsers ?? [];
  items[reactionId] = {
    community_reaction_id: reactionId,
    nbReactions: Math.max(0, (stored?.nbReactions ?? 0) + (isAdded ? 1 : -1)),
    reacted: reactionStatus === undefined ? isAdded : Boolean(stored?.reacted),
    reactionsUsers: isAdded
      ? [
          ...users,
          { id: user.userId, avatar: user.userAvatar, idrole: user.userRole, displayName: user.userName },
        ]
      : users.filter(({ id }) => toId(id) !== toId(user.userId)),
  };
}

const addTalkCases = (builder: Builder) =>
  builder
    .addCase(actions.storeMenuItems, (state, { payload }) => {
      state.entities.list = payload.entitiesList;
      state.entities.lastFetchDate = payload.lastFetchDate;
      merge(state.entities.items, payload.entitiesItems);
      merge(state.boards.items, payload.boardsItems);
      merge(state.talks.items, payload.talksItems);
    })
    .addCase(actions.storeMessages, (state, { payload }) => {
      const { talkId, list, items, lastMessageId, allReactions, ...talk } = payload;
      const stored = state.talks.items[talkId]?.messages ?? [];
      const isOlderPage = lastMessageId !== null;
      // The list was refreshed while this page loaded.
      if (isOlderPage && stored[0] !== lastMessageId) return;
      merge(state.talks.items, {
        [talkId]: { ...talk, messages: isOlderPage ? [...list, ...stored] : list },
      });
      mergeMessages(state.messages.items, items);
      state.allReactions = allReactions;
    })
    .addCase(actions.storeInsertedMessage, (state, { payload: { talkId, messageId, message } }) => {
      const stored = state.talks.items[talkId]?.messages ?? [];
      if ((stored.at(-1) ?? -Infinity) >= messageId) return;
      merge(state.talks.items, { [talkId]: { messages: [...stored, messageId] } });
      mergeMessages(state.messages.items, { [messageId]: message });
      moveDirectTalkFirst(state, talkId);
    })
    .addCase(actions.deleteMessage, (state, { payload: { talkId, messageId } }) => {
      // An answered message can be stored without being listed.
      delete state.messages.items[messageId];
      const talk = state.talks.items[talkId];
      if (talk?.messages?.includes(messageId)) talk.messages = talk.messages.filter(id => id !== messageId);
    });

const addMessageCases = (builder: Builder) =>
  builder
    .addCase(actions.storeMessage, (state, { payload: { messageId, message } }) => {
      merge(state.messages.items, { [messageId]: message });
    })
    .addCase(actions.editMessage, (state, { payload: { messageId, messageContent, talkId }, meta }) => {
      const message = state.messages.items[messageId];
      if (!message) return;
      message.content = messageContent;
      message.updatedate = meta.date;
      if (talkId !== undefined) moveDirectTalkFirst(state, talkId);
    })
    .addCase(actions.editMessagePermissions, (state, { payload: { messageId, ...permissions } }) => {
      const message = state.messages.items[messageId];
      if (message) Object.assign(message, permissions);
    })
    .addCase(actions.removeFileFromAttachment, (state, { payload: { messageId, fileIds } }) => {
      const files = state.messages.items[messageId]?.files ?? {};
      for (const id of Object.keys(files).map(toId)) if (!fileIds.includes(id)) delete files[id];
    })
    .addCase(actions.updateReactions, (state, { payload }) => {
      const reactions = state.messages.items[payload.messageId]?.usersReactions;
      if (reactions) applyReaction(reactions, payload);
    });

const addUnreadCases = (builder: Builder) =>
  builder
    .addCase(actions.incrementUnreadMessagesCountsCount, (state, { payload }) => {
      state.talks.unreadMessagesCount = payload.data;
    })
    .addCase(actions.incrementUnreadMessagesCount, (state, { payload: { talkId } }) => {
      const counts = state.talks.unreadMessagesCount;
      counts[talkId] = (counts[talkId] ?? 0) + 1;
      moveDirectTalkFirst(state, talkId);
    })
    .addCase(actions.decrementUnreadMessagesCount, (state, { payload: { talkId } }) => {
      const count = state.talks.unreadMessagesCount[talkId] ?? 0;
      if (count > 0) state.talks.unreadMessagesCount[talkId] = count - 1;
    });

const addPeopleCases = (builder: Builder) =>
  builder
    .addCase(actions.storeMembersList, (state, { payload: { talkId, list, items, lastFetchDate } }) => {
      const talk = state.talks.items[talkId];
      if (!talk) return;
      talk.members = { list, lastFetchDate };
      merge(state.members, items);
    })
    .addCase(actions.storeUsersList, (state, { payload: { list, lastShownUser, isLoadMore } }) => {
      const users = isLoadMore ? [...state.users.list, ...list] : list;
      const seen = new Set<number>();
      state.users = {
        list: users.filter(({ userId }) => !seen.has(userId) && seen.add(userId)),
        lastShownUser,
      };
    })
    .addCase(actions.storeOnlineUsers, (state, { payload }) => {
      state.usersOnline = payload.onlineUsers.map(String);
    })
    .addCase(actions.addOnlineUser, ({ usersOnline }, { payload }) => {
      const id = String(payload.userOnlineId);
      if (!usersOnline.includes(id)) usersOnline.push(id);
    })
    .addCase(actions.removeOnlineUser, ({ usersOnline }, { payload }) => {
      const index = usersOnline.indexOf(String(payload.userOnlineId));
      if (index >= 0) usersOnline.splice(index, 1);
    });

export const communityReducer = createReducer(initialState, builder => {
  addTalkCases(builder);
  addMessageCases(builder);
  addUnreadCases(builder);
  addPeopleCases(builder);
});
