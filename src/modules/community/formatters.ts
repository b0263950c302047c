import { type ServerList, valuesOf } from '#/core/api/values';
import { DateUtils } from '#/core/dates/DateUtils';
import { CrashReporter } from '#/core/services/CrashReporter';
import { device } from '#/platform/device';

import { DIRECT_CONVERSATION_ENTITY_ID, DIRECT_MESSAGE_LIST_LIMITATION } from './constants';
import type * as Server from './responses';
import type {
  ById,
  CommunityBoard,
  CommunityEntity,
  CommunityMember,
  CommunityMessage,
  CommunityReaction,
  CommunityTalk,
  MessageFile,
  MessageReaction,
  SharedTraining,
} from './types';
import { toId } from './utils';

const optionalId = (value: unknown) => toId(value) || undefined;

const indexBy = <Item>(items: Item[], idOf: (item: Item) => number): ById<Item> =>
  Object.fromEntries(items.map(item => [idOf(item), item]));

const formatPerson = ({ firstname, lastname, picture }: Server.ServerPerson) => ({
  firstname: firstname ?? '',
  lastname: lastname ?? '',
  picture: picture ?? '',
});

const formatTalk = (talk: Server.ServerTalk, isDirect: boolean): CommunityTalk => ({
  talkTitle: talk.name,
  isBoard: Boolean(talk.board),
  partnerName: talk.partnerName,
  isPrivateTalk: Boolean(talk.isPrivateTalk),
  ...(isDirect && {
    id: toId(talk.id),
    memberIdsImplodedExcludingMe: talk.memberIdsImplodedExcludingMe,
    picture: talk.picture ?? '',
    firstName: talk.firstname ?? '',
    lastName: talk.lastname ?? '',
    userId: talk.userId ?? '',
    createDate: talk.createdate,
    lastMessageDate: talk.lastMessageDate,
  }),
});

/** The most recently active talk first. */
function sortDirectMessageIds(talkIds: number[], talksItems: ById<CommunityTalk>) {
  const dateOf = (id: number) => talksItems[id]?.lastMessageDate || talksItems[id]?.createDate;
  return [...talkIds].sort((a, b) => DateUtils.compareDates(dateOf(a), dateOf(b)));
}

export function formatLeftSideBar(response: Server.MenuResponse) {
  const entitiesItems: ById<CommunityEntity> = {};
  const boardsItems: ById<CommunityBoard> = {};
  const talksItems: ById<CommunityTalk> = {};

  const addBoard = (board: Server.ServerBoard, isDirect: boolean) => {
    const talkIds = valuesOf(board.talks).map(talk => {
      talksItems[toId(talk.id)] = formatTalk(talk, isDirect);
      return toId(talk.id);
    });
    boardsItems[toId(board.id)] = {
      boardTitle: board.name ?? '',
      isInternal: Boolean(board.internal),
      isGeneral: Boolean(board.general),
      picture: board.picture ?? '',
      talks: isDirect
        ? sortDirectMessageIds(talkIds, talksItems).slice(0, DIRECT_MESSAGE_LIST_LIMITATION)
        : talkIds,
    };
    return toId(board.id);
  };

  const entitiesList = valuesOf(response?.communityEntities).map(entity => {
    const id = toId(entity.id);
    const boards = valuesOf(entity.boards).map(board =>
      addBoard(board, id === DIRECT_CONVERSATION_ENTITY_ID),
    );
    entitiesItems[id] = { entityTitle: entity.name ?? '', boards };
    return id;
  });

  return { entitiesList, entitiesItems, boardsItems, talksItems };
}

function formatTrainingData(training?: Server.ServerTraining | null): SharedTraining | null {
  if (!training) return null;
  return {
    id: toId(training.trainingId),
    title: training.trainingTitle ?? '',
    imageUrl: (device.isTablet ? training.trainingImgUrlTablet : training.trainingImgUrlMobile) ?? '',
    type: training.type ?? '',
  };
}

const formatFile = (file: Server.ServerFile): MessageFile => ({
  id: toId(file.id),
  type: file.type,
  ...(file.type === 'image'
    ? {
        smallSizeUrl: file.small_size_url,
        mediumSizeUrl: file.medium_size_url,
        largeSizeUrl: file.large_size_url,
        fullSizeUrl: file.full_size_url,
      }
    : { url: file.url }),
});

const formatMessageReaction = (entry: Server.ServerMessageReaction): MessageReaction => ({
  community_reaction_id: toId(entry.community_reaction_id),
  nbReactions: toId(entry.nbReactions) || 0,
  reacted: Boolean(entry.reacted),
  reactionsUsers: valuesOf(entry.reactionsUsers),
});

const formatMessageBody = (message: Server.ServerMessage) => ({
  ...formatPerson(message),
  iduser: optionalId(message.iduser),
  username: message.username,
  displayname: message.displayname,
  date: message.createdate ?? message.createddate,
  content: typeof message.content === 'string' ? message.content : undefined,
  training: formatTrainingData(message.trainingData),
  isPinned: Boolean(message.ispinned),
});

function formatAnsweredMessage({ answeredMessageId, answeredMessage }: Server.ServerMessage) {
  if (!answeredMessageId || !answeredMessage) return null;
  if (answeredMessage.disabled) return { id: toId(answeredMessageId), isRemoved: true };
  // Only a listed message has reactions. The reducer recognizes it by them, and never stores this one over it.
  return { ...formatMessage(answeredMessage), usersReactions: undefined };
}

export function formatMessage(message: Server.ServerMessage): CommunityMessage {
  const reactions = valuesOf(message.usersReactions).map(formatMessageReaction);
  return {
    ...formatMessageBody(message),
    id: optionalId(message.id),
    canDeleteMessage: Boolean(message.canDeleteMessage),
    canAnswerMessage: Boolean(message.canAnswerMessage),
    canEditMessage: !message.trainingData && Boolean(message.canEditMessage),
    canPinMessage: Boolean(message.canPinMessage),
    answeredMessageId: optionalId(message.answeredMessageId),
    answeredMessage: formatAnsweredMessage(message),
    updatedate: message.updatedate,
    files: indexBy(valuesOf(message.files).map(formatFile), file => file.id),
    usersReactions: {
      list: reactions.map(entry => entry.community_reaction_id),
      items: indexBy(reactions, entry => entry.community_reaction_id),
    },
  };
}

export const formatSingleMessage = (response: Server.SingleMessageResponse): CommunityMessage => ({
  ...formatMessageBody(response ?? {}),
  entityId: optionalId(response?.idforumentity),
  boardId: optionalId(response?.idforumcategory),
  talkId: optionalId(response?.idforumtopic),
});

function formatReactions(list: ServerList<Server.ServerReaction> | undefined) {
  const reactions = valuesOf(list).map((entry): CommunityReaction => ({ ...entry, id: toId(entry.id) }));
  try {
    for (const reaction of reactions) {
      if (!reaction.code_char) CrashReporter.captureMessage('No code_char provided');
      reaction.emoji = String.fromCodePoint(Number(reaction.code_char || NaN));
    }
  } catch {
    CrashReporter.captureMessage('Failed on convert string to emoji String.fromCodePoint');
  }
  return reactions;
}

export function formatMessages(response: Server.TalkPageResponse) {
  const messages = valuesOf(response?.talkMessages).map(formatMessage);
  return {
    currentOldestMessageId: response?.currentOldestMessageId,
    list: messages.map(message => toId(message.id)),
    items: indexBy(messages, message => toId(message.id)),
    canPostMessage: Boolean(response?.canPostMessageOnSelectedTalk),
    canDeleteTalk: Boolean(response?.canDeleteSelectedTalk),
    canReactMessageOnSelectedTalk: Boolean(response?.canReactMessageOnSelectedTalk),
    allReactions: formatReactions(response?.allReactions),
  };
}

const isNumeric = (value: unknown) => Number.isFinite(toId(value)) && Number.isFinite(Number(value));

export const formatUnreadMessagesCountByTalk = (counts?: Server.ServerCounts): ById<number> =>
  Object.fromEntries(
    Object.entries(counts ?? {})
      .filter(([, count]) => isNumeric(count))
      .map(([talkId, count]) => [talkId, toId(count)]),
  );

export const formatUnreadMessagesCount = (response: Server.UnreadCountsResponse) =>
  formatUnreadMessagesCountByTalk(response?.talksUnreadMessagesCount);

const formatMember = (member: Server.ServerMember): CommunityMember => ({
  ...formatPerson(member),
  idrole: member.idrole,
  displayName: member.displayName ?? '',
});

export function formatMembersList(response: Server.MembersResponse) {
  const members = valuesOf(response?.membersList).filter(member => member.id);
  const items: ById<CommunityMember> = Object.fromEntries(
    members.map(member => [toId(member.id), formatMember(member)]),
  );
  return { list: members.map(member => ({ userId: toId(member.id) })), items };
}

export const formatUsers = (response: Server.UsersResponse) => ({
  list: valuesOf(response?.availableUsers)
    .filter(user => user.id)
    .map(user => ({ ...formatMember(user), userId: toId(user.userId) })),
  lastShownUser: (response?.availableUsers && response.lastShownUser) || null,
});
