import type { Id } from '#/core/api/values';

export type ById<Item> = Record<number, Item>;

export type CommunityEntity = { entityTitle: string; boards: number[] };

export type CommunityBoard = {
  boardTitle: string;
  isInternal: boolean;
  isGeneral: boolean;
  picture: string;
  talks: number[];
};

/** Every field is optional: the menu, a page of messages and the members list each fill in their own. */
export type CommunityTalk = Partial<{
  talkTitle: string;
  isBoard: boolean;
  partnerName: string | null;
  isPrivateTalk: boolean;
  // Direct messages only.
  id: number;
  memberIdsImplodedExcludingMe: Id;
  picture: string;
  firstName: string;
  lastName: string;
  userId: Id;
  createDate: string;
  lastMessageDate: string | null;
  /** Oldest first. */
  messages: number[];
  canPostMessage: boolean;
  canDeleteTalk: boolean;
  canReactMessageOnSelectedTalk: boolean;
  lastFetchDate: number;
  members: { list: { userId: number }[]; lastFetchDate: number };
}>;

export type CommunityReaction = { id: number; code_char?: number | string | null; emoji?: string };

export type ReactionUser = {
  id: Id | null;
  avatar?: string | null;
  idrole?: Id | null;
  displayName?: string | null;
};

export type MessageReaction = {
  community_reaction_id: number;
  nbReactions: number;
  reacted: boolean;
  reactionsUsers: ReactionUser[];
};

export type SharedTraining = { id: number; title: string; imageUrl: string; type: string };

type FileUrls = Partial<
  Record<'url' | 'smallSizeUrl' | 'mediumSizeUrl' | 'largeSizeUrl' | 'fullSizeUrl', string>
>;

/** An "image" has the four sized URLs; any other type is shown as a video and has `url`. */
export type MessageFile = FileUrls & { id: number; type: string };

/** A picked file that is not sent yet. All its URLs point to the local file. */
export type PendingAttachment = Required<FileUrls> & {
  tempId: string;
  type: 'image' | 'video';
  uri: string;
  /** From the picker: a browser's `blob:` URL has no extension to derive them from. */
  name: string;
  mimeType?: string;
};

export type Attachment = FileUrls & { type: string; id?: number; tempId?: string };

export type CommunityMessage = Partial<{
  id: number;
  iduser: number;
  username: string;
  firstname: string;
  lastname: string;
  picture: string;
  displayname: string;
  date: string;
  updatedate: string | null;
  content: string;
  canDeleteMessage: boolean;
  canAnswerMessage: boolean;
  canEditMessage: boolean;
  canPinMessage: boolean;
  training: SharedTraining | null;
  isPinned: boolean;
  answeredMessageId: number;
  answeredMessage: CommunityMessage | null;
  isRemoved: boolean;
  files: ById<MessageFile>;
  usersReactions: { list: number[]; items: ById<MessageReaction> };
  // Only on a message that was fetched by its id.
  entityId: number;
  boardId: number;
  talkId: number;
}>;

export type CommunityMember = {
  idrole?: Id;
  firstname: string;
  lastname: string;
  picture: string;
  displayName: string;
};

export type CommunityUser = CommunityMember & { userId: number };

export type TalkTarget = { talkId: number; boardId: number; entityId: number };

export type CommunityState = {
  users: { list: CommunityUser[]; lastShownUser: Id | null };
  entities: { lastFetchDate: number | null; list: number[]; items: ById<CommunityEntity> };
  boards: { items: ById<CommunityBoard> };
  talks: { items: ById<CommunityTalk>; unreadMessagesCount: ById<number> };
  messages: { items: ById<CommunityMessage> };
  members: ById<CommunityMember>;
  /** User ids as strings. */
  usersOnline: string[];
  allReactions: CommunityReaction[];
};
