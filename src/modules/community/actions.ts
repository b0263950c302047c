import { createAction } from '@reduxjs/toolkit';
import type { ChannelAuthorizationCallback } from 'pusher-js';

import type { Id } from '#/core/api/values';
import { DateUtils } from '#/core/dates/DateUtils';
import { noPayload } from '#/core/store/noPayload';

import type { ServerMessage } from './responses';
import type {
  ById,
  CommunityBoard,
  CommunityEntity,
  CommunityMember,
  CommunityMessage,
  CommunityReaction,
  CommunityTalk,
  CommunityUser,
  MessageFile,
  PendingAttachment,
  ReactionUser,
} from './types';

const withTalkId = (talkId: number) => ({ payload: { talkId } });

// Menu

export const initCommunity = createAction('INIT_COMMUNITY', (talkId?: Id, boardId?: Id, entityId?: Id) => ({
  payload: { talkId, boardId, entityId },
}));
export const refreshMenu = createAction('REFRESH_COMMUNITY_MENU', noPayload);
export const storeMenuItems = createAction(
  'STORE_COMMUNITY_MENU_ITEMS',
  (
    entitiesList: number[],
    entitiesItems: ById<CommunityEntity>,
    boardsItems: ById<CommunityBoard>,
    talksItems: ById<CommunityTalk>,
    lastFetchDate: number = Date.now(),
  ) => ({ payload: { entitiesList, entitiesItems, boardsItems, talksItems, lastFetchDate } }),
);

// Reading messages

export const fetchTalk = createAction('FETCH_TALK', withTalkId);
export const refreshTalk = createAction('REFRESH_TALK', withTalkId);
/** Fetches what a lost connection did not deliver, and marks as read what arrived in the background. */
export const catchUpTalk = createAction('community/catch-up-talk', withTalkId);
export const loadOlderMessages = createAction('LOAD_OLDER_TALK_MESSAGES', withTalkId);
export const storeMessages = createAction(
  'STORE_MESSAGES',
  (
    allReactions: CommunityReaction[],
    canReactMessageOnSelectedTalk: boolean,
    talkId: number,
    list: number[],
    items: ById<CommunityMessage>,
    canPostMessage: boolean,
    canDeleteTalk: boolean,
    lastMessageId: number | null = null,
    lastFetchDate: number = Date.now(),
  ) => ({
    payload: {
      allReactions,
      canReactMessageOnSelectedTalk,
      talkId,
      list,
      items,
      canPostMessage,
      canDeleteTalk,
      lastMessageId,
      lastFetchDate,
    },
  }),
);
export const fetchMessage = createAction('FETCH_MESSAGE', (messageId: number) => ({
  payload: { messageId },
}));
export const storeMessage = createAction('STORE_MESSAGE', (messageId: number, message: CommunityMessage) => ({
  payload: { messageId, message },
}));
export const handleNewSocketMessage = createAction(
  'HANDLE_NEW_SOCKET_MESSAGE',
  (talkId: number, messageId: number, data: ServerMessage) => ({ payload: { talkId, messageId, data } }),
);
export const editMessagePermissions = createAction(
  'EDIT_MESSAGE_PERMISSIONS',
  (messageId: number, canDeleteMessage: boolean, canEditMessage: boolean, canAnswerMessage: boolean) => ({
    payload: { messageId, canDeleteMessage, canEditMessage, canAnswerMessage },
  }),
);

// Writing messages

export const postMessage = createAction(
  'POST_MESSAGE',
  (
    talkId: number,
    content: string,
    onSuccess: () => void,
    answeredMessageId?: number | null,
    attachments: PendingAttachment[] = [],
  ) => ({ payload: { talkId, content, onSuccess, answeredMessageId, attachments } }),
);
export const storeInsertedMessage = createAction(
  'STORE_INSERTED_MESSAGE',
  (talkId: number, messageId: number, message: CommunityMessage) => ({
    payload: { talkId, messageId, message },
  }),
);
export const postUpdatedMessage = createAction(
  'POST_UPDATED_MESSAGE',
  (talkId: number, messageId: number, messageContent: string, messageFiles: MessageFile[]) => ({
    payload: { talkId, messageId, messageContent, messageFiles },
  }),
);
export const editMessage = createAction(
  'EDIT_MESSAGE',
  (messageId: number, messageContent: string, talkId?: number) => ({
    payload: { messageId, messageContent, talkId },
    meta: { date: DateUtils.currentUtcDate() },
  }),
);
/** `fileIds` are the attachments to keep. */
export const removeFileFromAttachment = createAction(
  'community/remove-file-from-attachments',
  (messageId: number, fileIds: number[]) => ({ payload: { messageId, fileIds } }),
);
export const postDeleteMessage = createAction(
  'POST_DELETE_MESSAGE',
  (talkId: number, messageId: number, onSuccess?: () => void) => ({
    payload: { talkId, messageId, onSuccess },
  }),
);
export const deleteMessage = createAction('DELETE_MESSAGE', (talkId: number, messageId: number) => ({
  payload: { talkId, messageId },
}));
export const reactToMessage = createAction(
  'community/react-to-message',
  (messageId: number, reactionId: number, talkId: number) => ({ payload: { messageId, reactionId, talkId } }),
);
/** Without `reactionStatus` it toggles the signed-in user's own reaction. */
export const updateReactions = createAction(
  'UPDATE_REACTIONS',
  (
    messageId: number,
    reactionId: number,
    userId: ReactionUser['id'],
    userRole: ReactionUser['idrole'],
    userAvatar: ReactionUser['avatar'],
    userName: ReactionUser['displayName'],
    reactionStatus?: boolean,
  ) => ({ payload: { messageId, reactionId, userId, userRole, userAvatar, userName, reactionStatus } }),
);

// Unread counts

/** Despite its name, this replaces all counts. */
export const incrementUnreadMessagesCountsCount = createAction(
  'STORE_UNREAD_MESSAGES_COUNT',
  (data: ById<number>) => ({ payload: { data } }),
);
export const incrementUnreadMessagesCount = createAction('INCREMENT_UNREAD_MESSAGES_COUNT', withTalkId);
export const decrementUnreadMessagesCount = createAction('DECREMENT_UNREAD_MESSAGES_COUNT', withTalkId);

// Members, users and direct messages

export const fetchMembersList = createAction('FETCH_MEMBERS_LIST', withTalkId);
export const storeMembersList = createAction(
  'STORE_MEMBERS_LIST',
  (
    talkId: number,
    list: { userId: number }[],
    items: ById<CommunityMember>,
    lastFetchDate: number = Date.now(),
  ) => ({ payload: { talkId, list, items, lastFetchDate } }),
);
export const fetchUsersList = createAction('community/fetch-users-list', noPayload);
export const refreshUsers = createAction('community/refresh_users', (search: string = '') => ({
  payload: { search },
}));
export const searchUser = createAction('community/search_users', (search: string) => ({
  payload: { search },
}));
export const loadMoreUsers = createAction(
  'community/load-more-users',
  (search: string, lastShownUser: Id | null) => ({ payload: { search, lastShownUser } }),
);
export const storeUsersList = createAction(
  'community/store-users-list',
  (list: CommunityUser[], lastShownUser: Id | null, isLoadMore: boolean = false) => ({
    payload: { list, lastShownUser, isLoadMore },
  }),
);
export const createTalk = createAction('community/create-talk', (userId: number) => ({
  payload: { userId },
}));
export const messageUser = createAction(
  'community/message-user',
  (messageId: number, onSuccess?: () => void) => ({ payload: { messageId, onSuccess } }),
);
export const startConversation = createAction('START_CONVERSATION', (userId: number, talkId: number) => ({
  payload: { userId, talkId },
}));

// Realtime

export const initSocketIO = createAction('INIT_SOCKET_IO', noPayload);
export const closeSocketIO = createAction('CLOSE_SOCKET_IO', noPayload);
export const storeOnlineUsers = createAction('community/store-users-online', (onlineUsers: Id[]) => ({
  payload: { onlineUsers },
}));
export const addOnlineUser = createAction('community/add-online-user', (userOnlineId: Id) => ({
  payload: { userOnlineId },
}));
export const removeOnlineUser = createAction('community/remove-online-user', (userOnlineId: Id) => ({
  payload: { userOnlineId },
}));
export const authorizeTalkChannel = createAction<{
  talkId: number;
  socketId: string;
  channelName: string;
  onDone: ChannelAuthorizationCallback;
}>('community/authorize-talk-channel');
