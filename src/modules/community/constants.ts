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
  COMMUNITY_TALKS_UNAVAILABLE: 'COMMUNITY_TALKS_UNAVAILABLE',
} as const;

export const USERS_FLAGS = listFlags('community/USERS');

export const SCREEN_TALK_LOADING = 'Loading';
export const SCREEN_TALK_1 = 'Talk1';
export const SCREEN_TALK_2 = 'Talk2';
export const USER_SEARCH_SCREEN = 'Search';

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
