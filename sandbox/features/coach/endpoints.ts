/*
 * Serves the HTTP side of the Direct Line protocol for the coach, plus its icons. A client trades
 * the secret for a token, which reserves a conversation, then starts it with that token and
 * receives a stream URL. Activities that it posts are stored together with the coach's answers,
 * and reach the client through the open streams or by polling. The access checks withSecret and
 * withToken run first, and requireStarted then ties the id in the path to the conversation behind
 * the token.
 */
import { anyone } from '../../http/access';
import { optionalText } from '../../http/fields';
import { malformed, Refusal } from '../../http/refusal';
import { Reply } from '../../http/reply';
import { type Call, route } from '../../http/router';
import { learnerById } from '../../learners';
import { learnerByAccessToken } from '../../sessions';
import {
  activitiesAfter,
  type Activity,
  addActivity,
  type Conversation,
  conversationsOf,
  createConversation,
  issueToken,
  isValidToken,
} from './conversations';
import { iconSvg } from './icons';
import { answersTo, say } from './script';

const BASE = '/v3/directline';
const POSTED_TYPES = ['message', 'event', 'endOfConversation'];

type PostedActivity = Partial<Activity> & { channelData?: { oauthAccessToken?: string } };

/**
 * Puts the error in the protocol's own shape, with a code and a message inside "error".
 */
const refuse = (status: number, code: string, message: string) =>
  new Refusal(message, { status, body: { error: { code, message } } });

const bearerOf = ({ headers }: Call) => {
  const [, credential] = /^Bearer (.+)$/.exec(headers.authorization ?? '') ?? [];
  if (!credential) throw refuse(401, 'BadArgument', 'Missing token or secret');
  return credential;
};

const withSecret = (call: Call) => {
  if (bearerOf(call) !== call.settings.chatbotSecret) throw refuse(403, 'BadArgument', 'Invalid secret');
  return {};
};

/** Stricter than the real service, which would take the secret in place of a token. */
const withToken = (call: Call) => {
  const token = bearerOf(call);
  // Expired tokens are still in the map, so the lookup finds their conversation and the next check
  // can answer "TokenExpired" instead of "Invalid token".
  const conversation = conversationsOf(call.state).find(({ tokens }) => tokens.has(token));
  if (!conversation) throw refuse(403, 'BadArgument', 'Invalid token');
  if (!isValidToken(conversation, token)) throw refuse(403, 'TokenExpired', 'Token expired');
  return { conversation };
};

/**
 * A token for another conversation gives 403. A missing conversation slips past that first check
 * and gives 404, as does one that is reserved but not started.
 */
const requireStarted = (conversation: Conversation | undefined, id: string) => {
  if (conversation && conversation.id !== id) throw refuse(403, 'BadArgument', 'Wrong conversation');
  if (!conversation?.isStarted) throw refuse(404, 'BadArgument', 'Conversation not found');
  return conversation;
};

/**
 * The null test is needed because typeof null is "object". The body type is merely asserted, so
 * callers must still check the fields they use.
 */
const jsonOf = <Body>({ body }: Call): Partial<Body> => {
  if (typeof body.json !== 'object' || !body.json) throw malformed('The body must be a JSON object', 415);
  return body.json;
};

/**
 * Each connection gets a fresh token, which also goes into the stream URL, as the WebSocket
 * upgrade reads it from the query.
 */
const connectionTo = (conversation: Conversation, origin: string, watermark: string | number) => {
  const credentials = issueToken(conversation);
  const path = `${BASE}/conversations/${conversation.id}/stream?watermark=${watermark}&t=${credentials.token}`;
  return { ...credentials, streamUrl: origin.replace('http', 'ws') + path };
};

/**
 * Stores the learner's activity, then the coach's answers, and returns the id of the learner's own
 * one. All checks come before the first write, so a refused post leaves the conversation
 * unchanged.
 */
const post = (call: Call, conversation: Conversation) => {
  const { type = '', from, text, name, channelData } = jsonOf<PostedActivity>(call);
  if (!POSTED_TYPES.includes(type)) throw malformed(`"type" must be one of ${POSTED_TYPES.join(', ')}`);
  if (from?.id !== `o_${conversation.learnerId}`) throw malformed('The sender is not the user of this token');
  if (!channelData?.oauthAccessToken) throw malformed('"channelData.oauthAccessToken" is missing');

  // Copies only these four fields: the access token in channelData must not be stored, because
  // stored activities are sent back out on the streams.
  const activity = { type, from, text, name };
  const id = addActivity(conversation, activity);
  const learner = learnerByAccessToken(call.state, channelData.oauthAccessToken);
  // The access token has to belong to the learner of this conversation; another learner's token is
  // treated like an unknown one. Events then get no reply at all, and only messages get the
  // apology.
  if (learner?.id === conversation.learnerId) {
    for (const answer of answersTo(activity, call.state, learner)) addActivity(conversation, answer);
  } else if (type === 'message') {
    addActivity(conversation, say('I cannot reach your account just now. Please try again in a moment.'));
  }
  return { id };
};

export const coachEndpoints = [
  route('POST', `${BASE}/tokens/generate`, withSecret, call => {
    const { user } = jsonOf<{ user: Activity['from'] }>(call);
    // "o_42" gives 42. An id of any other form gives NaN, which equals no learner's id.
    const learner = learnerById(call.state, Number(/^o_(\d+)$/.exec(user?.id ?? '')?.[1]));
    if (!learner) throw malformed(`No learner has the id "${user?.id}"`);
    return issueToken(createConversation(call.state, learner.id));
  }),
  route('POST', `${BASE}/tokens/refresh`, withToken, ({ conversation }) => issueToken(conversation)),
  route('POST', `${BASE}/conversations`, withToken, ({ conversation, origin }) => {
    // Read before the flag is set: the first call answers 201, and a repeated call answers 200
    // with a new token for the same conversation.
    const status = conversation.isStarted ? 200 : 201;
    conversation.isStarted = true;
    // Watermark 0 makes the stream replay the conversation from its beginning.
    return new Reply(JSON.stringify(connectionTo(conversation, origin, 0)), 'application/json', status);
  }),
  /** Without a watermark, the new stream replays nothing. */
  route('GET', `${BASE}/conversations/:id`, withToken, ({ conversation, param, query, origin }) => {
    const { activities } = requireStarted(conversation, param('id'));
    // The fallback also covers an empty watermark, but "0" is a non-empty string and so replays
    // everything.
    return connectionTo(conversation, origin, optionalText(query, 'watermark') || activities.length);
  }),
  route('GET', `${BASE}/conversations/:id/activities`, anyone, call => {
    const id = call.param('id');
    // The secret opens any conversation by its id, while a token leads only to its own, which
    // requireStarted then compares with the id in the path.
    const conversation =
      bearerOf(call) === call.settings.chatbotSecret
        ? conversationsOf(call.state).find(candidate => candidate.id === id)
        : withToken(call).conversation;
    return activitiesAfter(
      requireStarted(conversation, id),
      Number(optionalText(call.query, 'watermark') ?? 0),
    );
  }),
  route('POST', `${BASE}/conversations/:id/activities`, withToken, call =>
    post(call, requireStarted(call.conversation, call.param('id'))),
  ),
  route('GET', '/static/coach/:name', anyone, ({ param }) => {
    const svg = iconSvg(param('name'));
    if (!svg) throw new Refusal('There is no such icon', { status: 404 });
    return new Reply(svg, 'image/svg+xml');
  }),
];
