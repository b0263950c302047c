/*
 * Adds messages to talks and tells the connected clients about them. A post is stored first, then
 * the members for whom it is unread are alerted by user id, and then the full message goes out on
 * the talk's channel. Sharing a training is a post with a training attached, and the share targets
 * are worked out from the same talks and messages, so a share shows up there as soon as it is
 * posted.
 */
import type { Learner } from '../../data/learners';
import { nameOf } from '../../learners';
import type { Platform } from '../../platform';
import type { State } from '../../state';
import type { Talk } from './data';
import { messageJson, personJson } from './json';
import {
  boardOf,
  community,
  findDirectTalk,
  forbidden,
  isDirect,
  isUnread,
  membersOf,
  messagesOf,
  openDirectTalk,
  peopleOf,
  talkOf,
  talksOf,
} from './model';
import type { Message, SharedTraining } from './sampleMessages';

type Caller = Pick<Platform, 'state' | 'realtime'> & { learner: Learner };

/** Sends an event to everybody on the talk's channel, except the connection with this socket id. */
export function broadcast({ realtime }: Caller, talk: Talk, event: string, data: object, socketId?: string) {
  // A "post" in talk 201 goes to presence-talk-201 as community-talk-post-message.
  realtime.emit('channel', `presence-talk-${talk.id}`, `community-talk-${event}-message`, data, socketId);
}

/** Tells the members who have not read the message that their unread count changes. */
export function alertMembers(
  { state, realtime }: Caller,
  talk: Talk,
  message: Message,
  kind: 'post' | 'delete',
) {
  const eventname = `community-${kind}-message-alert`;
  // The author drops out here, because isUnread is false for one's own message. Members who have
  // already read past the message drop out too, so deleting it does not disturb their counts.
  const userIds = membersOf(state, talk)
    .map(({ id }) => id)
    .filter(id => isUnread(state, id, message));
  realtime.emit('users', userIds, eventname, { message: { idtalk: String(talk.id), eventname } });
}

type Draft = Pick<Message, 'content' | 'files' | 'answeredMessageId' | 'training'>;

export function postMessage(caller: Caller, talk: Talk, draft: Draft, socketId?: string) {
  const { state, learner } = caller;
  // Comes before the id is taken, so a refused post uses up no id and notifies nobody.
  if (talk.isReadOnly) throw forbidden('This talk is read-only');
  const id = community(state).nextMessageId++;
  // The draft is spread first, so the fields set here win over anything it carries.
  const message = {
    ...draft,
    id,
    talkId: talk.id,
    authorId: learner.id,
    createdAt: Date.now(),
    reactions: [],
  };
  // Appending with a rising id keeps the list oldest first, which paging and read marks rely on.
  community(state).messages.push(message);
  alertMembers(caller, talk, message, 'post');
  // Passes no viewer, since one payload serves every listener and permissions differ between them.
  broadcast(caller, talk, 'post', messageJson(state, talk, message), socketId);
  return message;
}

/** Posts a training to a talk, or to the direct-message talk with a user, which is created if needed. */
export function shareTraining(
  caller: Caller,
  training: SharedTraining,
  content: string,
  target: { talkId: number } | { userId: number },
) {
  const { state, learner } = caller;
  // An existing talk goes through the membership check; a user id opens the direct talk, so a
  // first share can create one.
  const talk =
    'talkId' in target
      ? talkOf(state, learner, target.talkId)
      : openDirectTalk(state, [learner.id, target.userId]);
  postMessage(caller, talk, { content, files: [], training });
}

/** The boards, public talks and users that a learner can share a training with. */
export function shareTargetsOf(state: State, learner: Learner, trainingId: number) {
  // Accepts undefined because two people may have no direct talk yet. A deleted share no longer
  // counts, as messagesOf leaves it out.
  const hasShare = (talk?: Talk) =>
    Boolean(talk && messagesOf(state, talk).some(({ training }) => training?.trainingId === trainingId));
  const talks = talksOf(state, learner)
    .filter(talk => !isDirect(talk) && !talk.isReadOnly && !talk.memberIds)
    .map(talk => ({
      id: talk.id,
      uniqueIdentifier: `talk-${talk.id}`,
      type: talk.isBoard ? 'Board' : 'Talk',
      talkId: talk.id,
      displayName: talk.isBoard ? (boardOf(talk)?.name ?? '') : talk.name,
      picture: boardOf(talk)?.picture ?? '',
      hasShare: hasShare(talk),
    }));
  // Uses findDirectTalk rather than openDirectTalk for the share flag, so listing the targets
  // creates no talks.
  const users = peopleOf(state)
    .filter(({ id }) => id !== learner.id)
    .sort((a, b) => nameOf(a).localeCompare(nameOf(b)))
    .map(person => ({
      ...personJson(person),
      uniqueIdentifier: `user-${person.id}`,
      type: 'User',
      userId: person.id,
      hasShare: hasShare(findDirectTalk(state, [learner.id, person.id])),
    }));
  // Talk and user ids may coincide in the joined list; the prefixed uniqueIdentifier keeps the
  // entries apart.
  return [...talks, ...users];
}
