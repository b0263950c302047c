import type { FlagName } from '#/core/store/flags';
import { listFlags } from '#/core/store/paging';

export const NB_MESSAGES_PER_FETCH = 20;
export const DIRECT_MESSAGE_LIST_LIMITATION = 20;

export const ENTITY_TYPES = {
  MAIN_BOARD_ENTITY_ID: 1,
  GROUP_BOARD_ENTITY_ID: 2,
  TRAINING_BOARD_ENTITY_ID: 3,
  TRAINING_PATH_BOARD_ENTITY_ID: 4,
  DIRECT_CONVERSATION_ENTITY_ID: 5,
} as const;

export const { DIRECT_CONVERSATION_ENTITY_ID } = ENTITY_TYPES;

export const SOCKET_EVENTS = {
  POST: 'community-talk-post-message',
  DELETE: 'community-talk-delete-message',
  EDIT: 'community-talk-edit-message',
  TYPING: 'client-community-talk-typing',
  REACT: 'community-talk-react-message',
  MEMBER_ADDED: 'pusher:member_added',
  MEMBER_REMOVED: 'pusher:member_removed',
} as const;

export type TalkChannelEvent = (typeof SOCKET_EVENTS)[keyof typeof SOCKET_EVENTS];

export const FLAGS = {
  COMMUNITY_LOADING: 'COMMUNITY_LOADING',
  COMMUNITY_ERROR: 'COMMUNITY_ERROR',
  COMMUNITY_HAS_ACCESS: 'COMMUNITY_HAS_ACCESS',
  COMMUNITY_REFRESHING: 'COMMUNITY_REFRESHING',
  USERS_SEARCH_LOADING: 'community/USERS_SEARCH_LOADING',
  COMMUNITY_DM_LOADING: 'COMMUNITY_DM_LOADING',
  COMMUNITY_REDIRECT_LOADING: 'COMMUNITY_REDIRECT_LOADING',
  COMMUNITY_TALKS_UNAVAILABLE: 'COMMUNITY_TALKS_UNAVAILABLE',
} as const;

export const USERS_FLAGS = listFlags('community/USERS');

export const SCREEN_TALK_LOADING = 'Loading';
export const SCREEN_TALK_1 = 'Talk1';
export const SCREEN_TALK_2 = 'Talk2';
export const USER_SEARCH_SCREEN = 'Search';
export const COMMUNITY_SCREENS: readonly string[] = [
  SCREEN_TALK_LOADING,
  SCREEN_TALK_1,
  SCREEN_TALK_2,
  USER_SEARCH_SCREEN,
];

/** A talk stays active underneath these routes. */
export const SOCKETS_ACTIVE_SCREENS: readonly string[] = [
  SCREEN_TALK_1,
  SCREEN_TALK_2,
  'CommunitySearch',
  'EditMessage',
  'MembersList',
  'CatalogTraining',
  'FullScreenVideo',
  'FullScreenImage',
];

const getTalkFlagSuffixes = (tempId: string) =>
  ({
    FETCH_LOADING: 'LOADING',
    FETCH_ERROR: 'ERROR',
    REFRESH_LOADING: 'REFRESHING',
    LOAD_MORE_LOADING: 'MESSAGES_LOADING',
    LOAD_MORE_ERROR: 'MESSAGES_ERROR',
    LOAD_MORE_LOADED: 'MESSAGES_LOADED',
    LOAD_MORE_POSSIBLE: 'MESSAGES_LOADING_POSSIBLE',
    POST_LOADING: 'POST_MESSAGE_LOADING',
    UNSENT_TEXT: 'POST_MESSAGE_ERROR',
    MEMBERS_LOADING: 'MEMBERS_LOADING',
    MEMBERS_ERROR: 'MEMBERS_ERROR',
    UPLOAD_FILES_LOADING: 'UPLOAD_FILES_LOADING',
    UPLOAD_FILE_LOADING: `UPLOAD_FILE_${tempId}_LOADING`,
    UPLOAD_FILE_DONE: `UPLOAD_FILE_${tempId}_LOADED`,
    UPLOAD_FILE_ERROR: `UPLOAD_FILE_${tempId}_ERROR`,
  }) as const;

type TalkFlag = keyof ReturnType<typeof getTalkFlagSuffixes>;

export function getTalkFlagKey(key: TalkFlag, talkId: number, tempId = ''): FlagName {
  const suffix = getTalkFlagSuffixes(tempId)[key];
  if (!suffix) throw new Error('Invalid action key for talk');
  return `TALK_${talkId}_${suffix}`;
}

const MESSAGE_FLAGS = ['FETCH_LOADING', 'FETCH_ERROR', 'EDIT_LOADING', 'DELETE_LOADING'] as const;

export function getMessageFlagKey(key: (typeof MESSAGE_FLAGS)[number], messageId: number): FlagName {
  if (!MESSAGE_FLAGS.includes(key)) throw new Error('Invalid action key for message');
  return `MESSAGE_${messageId}_${key}`;
}

export const getCreateTalkFlagKey = (userId: number): FlagName =>
  `community/userId:${userId}/CREATE_TALK_LOADING`;
