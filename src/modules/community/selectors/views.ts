import { createSelector, weakMapMemoize } from '@reduxjs/toolkit';

import { getTrainingType } from '#/core/content/trainingUtils';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { userIdSelector } from '#/core/profile/profileSelectors';
import type { RootState } from '#/core/store/state';

import { DIRECT_CONVERSATION_ENTITY_ID } from '../constants';
import type { CommunityMember, CommunityMessage, MessageFile, ReactionUser, SharedTraining } from '../types';
import { getRoleLabel, toId } from '../utils';
import {
  isDefaultBoardSelector,
  isPrivateTalkSelector,
  isPublicTalkSelector,
  membersSelector,
  messageSelector,
  messagesSelector,
  talkSelector,
  usersSelector,
} from './records';

export type SharedTrainingView = Omit<SharedTraining, 'type'> & { type?: string };

export type CommunityMessageView = Omit<CommunityMessage, 'training' | 'files' | 'answeredMessage'> & {
  messageId: number;
  message?: string;
  training?: SharedTrainingView;
  isPinned: boolean;
  isEdited: boolean;
  files: MessageFile[];
  answeredMessage?: CommunityMessageView;
};

const toMessageView = (record: CommunityMessage, messageId: number): CommunityMessageView => ({
  ...record,
  messageId,
  date: record.date && DateUtils.formatDate(record.date, i18n.t('date_format')),
  message: record.content,
  training: record.training ? { ...record.training, type: getTrainingType(record.training.type) } : undefined,
  isPinned: Boolean(record.isPinned),
  isEdited: Boolean(record.updatedate),
  files: Object.values(record.files ?? {}),
  answeredMessage: undefined,
});

function toListedMessageView(record: CommunityMessage, messageId: number) {
  const { answeredMessage, answeredMessageId } = record;
  const view = toMessageView(record, messageId);
  return answeredMessage && answeredMessageId
    ? { ...view, answeredMessage: toMessageView(answeredMessage, answeredMessageId) }
    : view;
}

/** A talk's messages, newest first. A view keeps its identity until its record changes. */
export function messagesGenerator() {
  const views = new WeakMap<CommunityMessage, CommunityMessageView>();
  return createSelector(
    [
      (state: RootState, { talkId }: { talkId: number }) => talkSelector(state, talkId)?.messages,
      messagesSelector,
    ],
    (ids = [], messages) =>
      ids
        .flatMap(id => {
          const record = messages.items[id];
          if (!record) return [];
          const view = views.get(record) ?? toListedMessageView(record, id);
          views.set(record, view);
          return view;
        })
        .reverse(),
  );
}

export const messageGenerator = () =>
  createSelector(
    [
      (state: RootState, messageId?: number | null) => (messageId ? messageSelector(state, messageId) : null),
      (_: RootState, messageId?: number | null) => messageId,
    ],
    (record, messageId) => (record && messageId ? toMessageView(record, messageId) : undefined),
  );

/** The reactions with at least one user, with the signed-in user first among their users. */
export const usersReactionsGenerator = (messageId?: number) =>
  createSelector(
    [
      (state: RootState) => (messageId ? messageSelector(state, messageId).usersReactions : undefined),
      userIdSelector,
    ],
    (reactions, userId) => {
      const isMe = ({ id }: ReactionUser) => toId(id) === toId(userId);
      const withMeFirst = (users: ReactionUser[]) => [...users.filter(isMe), ...users.filter(u => !isMe(u))];
      return reactions?.list
        .flatMap(id => reactions.items[id] ?? [])
        .filter(entry => entry.nbReactions > 0)
        .map(entry =>
          entry.reacted ? { ...entry, reactionsUsers: withMeFirst(entry.reactionsUsers) } : entry,
        );
    },
  );

function getMembersListTitle(state: RootState, { entityId, talkId }: { entityId: number; talkId: number }) {
  if (entityId === DIRECT_CONVERSATION_ENTITY_ID) return i18n.t('members_list_title.direct_message');
  if (isDefaultBoardSelector(state, talkId)) return i18n.t('members_list_title.board');
  if (isPrivateTalkSelector(state, talkId)) return i18n.t('members_list_title.private_talk');
  if (isPublicTalkSelector(state, talkId)) return i18n.t('members_list_title.public_talk');
  return i18n.t('members_list_title.default');
}

export const membersListTitleGenerator = () => weakMapMemoize(getMembersListTitle);

const toPersonRow = ({ idrole, ...member }: CommunityMember, userId: number) => ({
  ...member,
  userId,
  roleName: getRoleLabel(idrole),
});

export type PersonRow = ReturnType<typeof toPersonRow>;

export const membersListSelector = createSelector(
  [
    (state: RootState, { talkId }: { talkId: number }) => talkSelector(state, talkId)?.members?.list,
    membersSelector,
  ],
  (list = [], members) =>
    list.flatMap(({ userId }) => {
      const member = members[userId];
      return member ? toPersonRow(member, userId) : [];
    }),
);

export const usersListSelector = createSelector(usersSelector, ({ list }) =>
  list.map(user => toPersonRow(user, user.userId)),
);
