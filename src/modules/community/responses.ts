import type { Id, ServerList, Text } from '#/core/api/values';

import type { ReactionUser } from './types';

export type ServerPerson = { firstname?: Text; lastname?: Text; picture?: Text };

export type ServerTalk = ServerPerson & {
  id: Id;
  name?: string;
  board?: unknown;
  partnerName?: Text;
  isPrivateTalk?: unknown;
  memberIdsImplodedExcludingMe?: Id;
  userId?: Id | null;
  createdate?: string;
  lastMessageDate?: Text;
};

export type ServerBoard = {
  id: Id;
  name?: string;
  internal?: unknown;
  general?: unknown;
  picture?: Text;
  talks?: ServerList<ServerTalk>;
};

export type MenuResponse = {
  communityEntities?: ServerList<{ id: Id; name?: string; boards?: ServerList<ServerBoard> }>;
} | null;

export type ServerTraining = {
  trainingId: Id;
  trainingTitle?: Text;
  trainingImgUrlTablet?: Text;
  trainingImgUrlMobile?: Text;
  type?: Text;
};

export type ServerFile = {
  id: Id;
  type: string;
  url?: string;
  small_size_url?: string;
  medium_size_url?: string;
  large_size_url?: string;
  full_size_url?: string;
};

export type ServerMessageReaction = {
  community_reaction_id: Id;
  nbReactions?: Id;
  reacted?: unknown;
  reactionsUsers?: ServerList<ReactionUser>;
};

export type MessagePermissionsResponse = Partial<
  Record<'canDeleteMessage' | 'canEditMessage' | 'canAnswerMessage', unknown>
>;

export type ServerMessage = ServerPerson &
  MessagePermissionsResponse & {
    id?: Id;
    iduser?: Id;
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
    answeredMessageId?: Id | null;
    answeredMessage?: ServerMessage | null;
    files?: ServerList<ServerFile>;
    usersReactions?: ServerList<ServerMessageReaction>;
  };

export type SingleMessageResponse =
  (ServerMessage & Partial<Record<'idforumentity' | 'idforumcategory' | 'idforumtopic', Id>>) | null;

export type ServerReaction = { id: Id; code_char?: number | string | null };

export type TalkPageResponse = {
  currentOldestMessageId?: Id | null;
  talkMessages?: ServerList<ServerMessage>;
  canPostMessageOnSelectedTalk?: unknown;
  canDeleteSelectedTalk?: unknown;
  canReactMessageOnSelectedTalk?: unknown;
  allReactions?: ServerList<ServerReaction>;
} | null;

export type ServerCounts = Record<string, unknown> | null;

export type UnreadCountsResponse = { talksUnreadMessagesCount?: ServerCounts } | null;

export type ServerMember = ServerPerson & { id?: Id; idrole?: Id; displayName?: string };

export type MembersResponse = { membersList?: ServerList<ServerMember> } | null;

export type UsersResponse = {
  availableUsers?: ServerList<ServerMember & { userId?: Id }>;
  lastShownUser?: Id | null;
} | null;
