/*
 * Holds the community's talks, messages and read marks, and answers who may see what. Access runs
 * through one chain: peopleOf gives the possible members, membersOf narrows them to a talk,
 * talksOf inverts that for a learner, and talkOf and messageOf refuse whatever falls outside.
 * Unread state is not stored per message but worked out from the message id and the reader's last
 * read id, so ids must grow with time.
 */
import type { Learner } from '../../data/learners';
import { malformed, Refusal } from '../../http/refusal';
import { featureState, type State } from '../../state';
import { boards, colleagues, DIRECT_BOARD_ID, directTalk, type Person, type Talk, talks } from './data';
import { createSampleMessages, type Message, UNREAD_SAMPLE_IDS } from './sampleMessages';

const COMPANY = 'tindral';
/**
 * Also the border that isUnread uses: sample messages must keep ids below it, or they would count
 * as new.
 */
const FIRST_NEW_MESSAGE_ID = 5001;

/**
 * The talks are cloned because openDirectTalk pushes into the list, which would otherwise alter
 * the shared sample data.
 */
export const community = featureState(() => ({
  talks: structuredClone(talks),
  messages: createSampleMessages(),
  nextMessageId: FIRST_NEW_MESSAGE_ID,
  /** The last read message id, by "userId:talkId". */
  lastRead: new Map<string, number>(),
}));

export const peopleOf = (state: State): Person[] => [
  ...state.learners.filter(({ company, account }) => company === COMPANY && account === 'active'),
  ...colleagues,
];

export function personOf(state: State, id: number): Person {
  // Searches all learners, not just the active ones that peopleOf returns, so messages by an
  // inactive author can still be rendered.
  const person = [...state.learners, ...colleagues].find(candidate => candidate.id === id);
  if (!person) throw malformed(`There is no user ${id}`);
  return person;
}

export const boardOf = ({ boardId }: Talk) => boards.find(({ id }) => id === boardId);

export const isDirect = ({ boardId }: Talk) => boardId === DIRECT_BOARD_ID;

export function membersOf(state: State, talk: Talk) {
  // The talk's own list wins over its board's list; with neither, everybody from peopleOf is a
  // member.
  const ids = talk.memberIds ?? boardOf(talk)?.memberIds;
  return peopleOf(state).filter(({ id }) => !ids || ids.includes(id));
}

export const talksOf = (state: State, learner: Learner) =>
  community(state).talks.filter(talk => membersOf(state, talk).some(({ id }) => id === learner.id));

export const forbidden = (reason: string) => new Refusal(reason, { status: 403 });

export function talkOf(state: State, learner: Learner, talkId: number | string) {
  const talk = talksOf(state, learner).find(({ id }) => id === Number(talkId));
  // An unknown talk gets the same 403 as one the learner does not belong to.
  if (!talk) throw forbidden(`The learner is not a member of talk ${talkId}`);
  return talk;
}

/** Oldest first. */
export const messagesOf = (state: State, talk: Talk) =>
  community(state).messages.filter(({ talkId, isDeleted }) => talkId === talk.id && !isDeleted);

export function messageOf(state: State, learner: Learner, messageId: number | string) {
  const message = community(state).messages.find(
    ({ id, isDeleted }) => id === Number(messageId) && !isDeleted,
  );
  if (!message) throw new Refusal(`There is no message ${messageId}`, { status: 404 });
  return { message, talk: talkOf(state, learner, message.talkId) };
}

export function isUnread(state: State, userId: number, { id, talkId, authorId }: Message) {
  const lastRead = community(state).lastRead.get(`${userId}:${talkId}`);
  // Of the sample messages only the listed ones can be unread: 2012 counts until the reader's mark
  // reaches it, while 2011 never does.
  const isNew = id >= FIRST_NEW_MESSAGE_ID || UNREAD_SAMPLE_IDS.includes(id);
  return isNew && authorId !== userId && id > (lastRead ?? 0);
}

export function markRead(
  state: State,
  userId: number,
  talk: Talk,
  messageId = messagesOf(state, talk).at(-1)?.id,
) {
  const { lastRead } = community(state);
  const key = `${userId}:${talk.id}`;
  // The mark only moves forward: after 2092, marking 2091 leaves 2092 in place. An empty talk
  // stores 0.
  lastRead.set(key, Math.max(lastRead.get(key) ?? 0, messageId ?? 0));
}

export const unreadCounts = (state: State, learner: Learner, among: Talk[]) =>
  Object.fromEntries(
    among.map(talk => [talk.id, messagesOf(state, talk).filter(m => isUnread(state, learner.id, m)).length]),
  );

/**
 * Ignores the order of the ids, so [42, 43] finds a talk stored as [43, 42]. Comparing lengths
 * keeps a group of three from matching two of its members.
 */
export const findDirectTalk = (state: State, userIds: number[]) =>
  community(state).talks.find(
    talk =>
      isDirect(talk) &&
      talk.memberIds?.length === userIds.length &&
      userIds.every(id => talk.memberIds?.includes(id)),
  );

/** Returns the existing talk of these users, or creates it. */
export function openDirectTalk(state: State, userIds: number[]) {
  const existing = findDirectTalk(state, userIds);
  if (existing) return existing;
  // Runs before anything is pushed, so a refused request leaves no half-made talk behind.
  const unknown = userIds.find(id => !peopleOf(state).some(person => person.id === id));
  if (unknown !== undefined) throw malformed(`There is no user ${unknown}`);
  const all = community(state).talks;
  const talk = directTalk(Math.max(...all.map(({ id }) => id)) + 1, userIds, Date.now());
  all.push(talk);
  return talk;
}
