/*
 * Keeps the coach's conversations in the state, each with its activities, tokens and open streams.
 * A conversation is created unstarted, gets one or more tokens, and then grows as activities are
 * appended. The activity list is append-only here, which is what lets a plain count serve as the
 * watermark. Adding an activity also wakes every open stream.
 */
import { randomBytes } from 'node:crypto';
import { MINUTE } from '../../dates';
import { featureState, type State } from '../../state';

export interface Activity {
  type: string;
  from: { id: string; name?: string; role?: string };
  text?: string;
  name?: string;
  suggestedActions?: object;
  attachments?: object[];
}

export interface Conversation {
  id: string;
  learnerId: number;
  /** A token reserves a conversation; "POST /conversations" starts it. */
  isStarted: boolean;
  /** The watermark is the number of activities that a client has seen. */
  activities: (Activity & { id: string; timestamp: string })[];
  /** Expiry times by token. */
  tokens: Map<string, number>;
  /** The open streams, each as a function that flushes its unsent activities. */
  streams: Set<() => void>;
}

const TOKEN_LIFETIME = 30 * MINUTE;

export const conversationsOf = featureState((): Conversation[] => []);

export const createConversation = (state: State, learnerId: number) => {
  const conversation: Conversation = {
    id: `${randomBytes(16).toString('base64url')}-eu`,
    learnerId,
    isStarted: false,
    activities: [],
    tokens: new Map(),
    streams: new Set(),
  };
  conversationsOf(state).push(conversation);
  return conversation;
};

/**
 * Earlier tokens stay valid, so a refresh does not cut off a client that still uses the old one.
 * The map holds milliseconds, but expires_in is in seconds: 30 minutes gives 1800.
 */
export const issueToken = ({ id, tokens }: Conversation) => {
  const token = randomBytes(24).toString('base64url');
  tokens.set(token, Date.now() + TOKEN_LIFETIME);
  return { conversationId: id, token, expires_in: TOKEN_LIFETIME / 1000 };
};

/**
 * An unknown token counts as expired at time 0 and is therefore invalid.
 */
export const isValidToken = ({ tokens }: Conversation, token: string) =>
  (tokens.get(token) ?? 0) > Date.now();

/**
 * With three activities, watermark 2 returns the third one and the new watermark "3"; watermark 3
 * returns an empty list.
 */
export const activitiesAfter = ({ activities }: Conversation, watermark: number) => ({
  activities: activities.slice(watermark),
  watermark: String(activities.length),
});

export const addActivity = (conversation: Conversation, activity: Activity) => {
  // The number is the list length before the push, so the first activity of a conversation ends in
  // "|0000000".
  const id = `${conversation.id}|${String(conversation.activities.length).padStart(7, '0')}`;
  conversation.activities.push({ ...activity, id, timestamp: new Date().toISOString() });
  // Streams are flushed only after the push, because each one reads the list itself to find what
  // is new.
  conversation.streams.forEach(flush => flush());
  return id;
};
