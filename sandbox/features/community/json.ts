/*
 * Builds the JSON for community people, talks and messages out of the sandbox state. Talks and
 * messages refer to people by id, so the builders look those up with personOf, which throws for an
 * unknown id. The viewer's id shapes the result: it decides who counts as the partner in a direct
 * talk, which reactions are the viewer's own, and whether a message carries permissions. None of
 * the builders changes the state.
 */
import { serverDate } from '../../dates';
import { nameOf } from '../../learners';
import type { State } from '../../state';
import type { Person, Talk } from './data';
import { community, isDirect, messagesOf, personOf } from './model';
import type { Attachment, Message } from './sampleMessages';

const LEARNER_ROLE = 2;
const SAMPLE_TALK_DATE = Date.UTC(2026, 0, 5, 9);

/**
 * Tests for undefined rather than falsiness, so a time of 0 would still be formatted. A talk
 * without messages gets null as its last message date.
 */
const dateOf = (time: number | undefined) => (time === undefined ? null : serverDate(new Date(time)));

export const personJson = (person: Person) => ({
  id: person.id,
  idrole: person.idrole ?? LEARNER_ROLE,
  firstname: person.firstname,
  lastname: person.lastname,
  displayName: nameOf(person),
  picture: person.imgUrl,
});

export function talkJson(state: State, talk: Talk, viewerId: number) {
  const common = {
    id: String(talk.id),
    name: talk.name,
    board: talk.isBoard ? 1 : 0,
    partnerName: talk.partnerName ?? null,
    isPrivateTalk: Boolean(talk.memberIds),
  };
  if (!isDirect(talk)) return common;
  // The name of a direct talk depends on who looks: members 42 and 43 give "others" of [43] for
  // viewer 42, and [42] for viewer 43.
  const others = (talk.memberIds ?? []).filter(id => id !== viewerId).map(id => personOf(state, id));
  // With several others, the picture and names come from the first one, while userId stays null
  // because no single user stands for the talk.
  const [partner] = others;
  return {
    ...common,
    name: others.map(nameOf).join(', '),
    memberIdsImplodedExcludingMe: others.map(({ id }) => id).join(','),
    picture: partner?.imgUrl,
    firstname: partner?.firstname,
    lastname: partner?.lastname,
    userId: others.length === 1 ? partner?.id : null,
    createdate: dateOf(talk.createdAt ?? SAMPLE_TALK_DATE),
    lastMessageDate: dateOf(messagesOf(state, talk).at(-1)?.createdAt),
  };
}

const fileJson = ({ id, type, url }: Attachment) =>
  type === 'image'
    ? { id, type, small_size_url: url, medium_size_url: url, large_size_url: url, full_size_url: url }
    : { id, type, url };

/**
 * Groups the flat list by reaction, in order of first appearance. Reaction 1 by users 43 and 44
 * plus reaction 2 by 103 gives two groups, with nbReactions 2 and 1. Without a viewer, "reacted"
 * is false in each group.
 */
const reactionsJson = (state: State, { reactions }: Message, viewerId?: number) =>
  [...new Set(reactions.map(({ reactionId }) => reactionId))].map(id => {
    const users = reactions.filter(({ reactionId }) => reactionId === id).map(r => personOf(state, r.userId));
    return {
      community_reaction_id: id,
      nbReactions: users.length,
      reacted: users.some(user => user.id === viewerId),
      reactionsUsers: users.map(personJson).map(({ picture, idrole, displayName, ...user }) => ({
        id: user.id,
        avatar: picture,
        idrole,
        displayName,
      })),
    };
  });

/**
 * A read-only talk blocks answers only; authors keep the right to edit and delete.
 */
export const permissionsJson = (talk: Talk, authorId: number, viewerId: number) => ({
  canDeleteMessage: authorId === viewerId,
  canEditMessage: authorId === viewerId,
  canAnswerMessage: !talk.isReadOnly,
});

/** A broadcast has no viewer, and so carries no permissions. */
export function messageJson(state: State, talk: Talk, message: Message, viewerId?: number): object {
  const author = personOf(state, message.authorId);
  // Searches deleted messages too, unlike messagesOf, so that an answer to a deleted message can
  // show a disabled stub. The quoted message loses its own answeredMessageId below, which stops
  // the recursion after one level.
  const answered = community(state).messages.find(({ id }) => id === message.answeredMessageId);
  const { training } = message;
  return {
    id: message.id,
    iduser: author.id,
    username: author.username,
    firstname: author.firstname,
    lastname: author.lastname,
    picture: author.imgUrl,
    displayname: nameOf(author),
    createdate: dateOf(message.createdAt),
    updatedate: dateOf(message.updatedAt),
    content: message.content,
    ispinned: message.isPinned ? 1 : 0,
    trainingData: training && {
      trainingId: training.trainingId,
      trainingTitle: training.trainingTitle,
      trainingImgUrlMobile: training.trainingImgUrl,
      trainingImgUrlTablet: training.trainingImgUrl,
      type: training.type,
    },
    answeredMessage: answered?.isDeleted
      ? { id: answered.id, disabled: 1 }
      : answered && messageJson(state, talk, { ...answered, answeredMessageId: undefined }),
    files: message.files.map(fileJson),
    usersReactions: reactionsJson(state, message, viewerId),
    ...(viewerId !== undefined && {
      answeredMessageId: message.answeredMessageId ?? null,
      ...permissionsJson(talk, author.id, viewerId),
    }),
  };
}
