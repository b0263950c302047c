import type { ReactionUser, ServerId } from './types';

/** The server may send a list as an object keyed by id. */
export type ServerList<Item> = Item[] | Record<string, Item> | null;

type Text = string | null;

export type ServerPerson = { firstname?: Text; lastname?: Text; picture?: Text };

export type ServerTalk = ServerPerson & {
  id: ServerId;
  name?: string;
  board?: unknown;
  partnerName?: Text;
  isPrivateTalk?: unknown;
  memberIdsImplodedExcludingMe?: ServerId;
  userId?: ServerId | null;
  createdate?: string;
  lastMessageDate?: Text;
};

export type ServerBoard = {
  id: ServerId;
  name?: string;
  internal?: unknown;
  general?: unknown;
  picture?: Text;
  talks?: ServerList<ServerTalk>;
};

export type MenuResponse = {
  communityEntities?: ServerList<{ id: ServerId; name?: string; boards?: ServerList<ServerBoard> }>;
} | null;

export type ServerTraining = {
  trainingId: ServerId;
  trainingTitle?: Text;
  trainingImgUrlTablet?: Text;
  trainingImgUrlMobile?: Text;
  type?: Text;
};

export type ServerFile = {
  id: ServerId;
  type: string;
  url?: string;
  small_size_url?: string;
  medium_size_url?: string;
  large_size_url?: string;
  full_size_url?: string;
};

export type ServerMessageReaction = {
  community_reaction_id: ServerId;
  nbReactions?: ServerId;
  reacted?: unknown;
  reactionsUsers?: ServerList<ReactionUser>;
};

export type MessagePermissionsResponse = Partial<
  Record<'canDeleteMessage' | 'canEditMessage' | 'canAnswerMessage', unknown>
>;

export type ServerMessage = ServerPerson &
  MessagePermissionsResponse & {
    id?: ServerId;
    iduser?: ServerId;
    username?: string;
    displayname?: string;
    createdate?: string;
    createddate?: string;
    updatedate?: Text;
    content?: Text;
    canPinMessage?: unknown;
    trainingData?: ServerTraining | null;
    ispinned?: unknown;
    disabled?: unknown;
    answeredMessageId?: ServerId | null;
    answeredMessage?: ServerMessage | null;
    files?: ServerList<ServerFile>;
    usersReactions?: ServerList<ServerMessageReaction>;
  };

export type SingleMessageResponse =
  (ServerMessage & Partial<Record<'idforumentity' | 'idforumcategory' | 'idforumtopic', ServerId>>) | null;

export type ServerReaction = { id: ServerId; code_char?: number | string | null };

export type TalkPageResponse = {
  currentOldestMessageId?: ServerId | null;
  talkMessages?: ServerList<ServerMessage>;
  canPostMessageOnSelectedTalk?: unknown;
  canDeleteSelectedTalk?: unknown;
  canReactMessageOnSelectedTalk?: unknown;
  allReactions?: ServerList<ServerReaction>;
} | null;

export type ServerCounts = Record<string, unknown> | null;

export type UnreadCountsResponse = { talksUnreadMessagesCount?: ServerCounts } | null;

export type ServerMember = ServerPerson & { id?: ServerId; idrole?: ServerId; displayName?: string };

export type MembersResponse = { membersList?: ServerList<ServerMember> } | null;

export type UsersResponse = {
  availableUsers?: ServerList<ServerMember & { userId?: ServerId }>;
  lastShownUser?: ServerId | null;
} | null;
