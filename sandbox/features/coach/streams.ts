/*
 * Streams conversations over WebSocket and offers controls to message learners, count their
 * streams and expire their tokens. An upgrade request is matched to a conversation by its path and
 * token, and the new socket then gets a flush function registered with that conversation. From
 * then on addActivity triggers the sending, so nothing here polls. Dropping a learner or stopping
 * the platform terminates the sockets, and their close handlers remove the flush functions.
 */
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Platform } from '../../platform';
import {
  activitiesAfter,
  addActivity,
  type Conversation,
  conversationsOf,
  isValidToken,
} from './conversations';
import { say } from './script';

const STREAM_PATH = /^\/v3\/directline\/conversations\/([^/]+)\/stream$/;

/** The WebSocket side of the Direct Line service, and the controls that script the coach. */
export const openCoachStreams = ({ state, realtime, stopping }: Platform) => {
  // The server opens no port of its own; requests reach it through upgrade below.
  const server = new WebSocketServer({ noServer: true });
  // Weak keys let the entry of a closed socket disappear without any cleanup.
  const learnerIds = new WeakMap<WebSocket, number>();
  const socketsOf = (learnerId: number) =>
    [...server.clients].filter(socket => learnerIds.get(socket) === learnerId);
  const conversationsWith = (learnerId: number) =>
    conversationsOf(state).filter(conversation => conversation.learnerId === learnerId);

  const stream = (socket: WebSocket, conversation: Conversation, url: URL) => {
    // Each socket keeps its own position, so two streams of one conversation do not affect each
    // other. A missing watermark becomes 0 and replays everything.
    let watermark = Number(url.searchParams.get('watermark'));
    const flush = () => {
      const set = activitiesAfter(conversation, watermark);
      // Moves on with every flush, so an activity goes out once per socket: from 0 with two
      // activities it becomes 2, and the next flush starts at the third.
      watermark = Number(set.watermark);
      // Like the real service, sends empty frames as a keep-alive.
      socket.send(set.activities.length > 0 ? JSON.stringify(set).replaceAll('{{origin}}', url.origin) : '');
    };
    learnerIds.set(socket, conversation.learnerId);
    conversation.streams.add(flush);
    socket.on('close', () => conversation.streams.delete(flush)).on('error', () => socket.terminate());
    // Sends at once what was added between the given watermark and this connection, such as
    // messages from while the client was away.
    flush();
  };

  realtime.on('drop', learnerId => socketsOf(learnerId).forEach(socket => socket.terminate()));
  stopping.signal.addEventListener('abort', () => server.clients.forEach(socket => socket.terminate()));

  return {
    upgrade: (request: IncomingMessage, connection: Duplex, head: Buffer) => {
      const url = new URL(request.url ?? '/', `http://${request.headers.host}`);
      const id = STREAM_PATH.exec(url.pathname)?.[1];
      // Leaves the connection untouched when the path is not a coach stream.
      if (id === undefined) return;
      const conversation = conversationsOf(state).find(candidate => candidate.id === id);
      if (conversation && isValidToken(conversation, url.searchParams.get('t') ?? '')) {
        server.handleUpgrade(request, connection, head, socket => stream(socket, conversation, url));
      } else {
        connection.end('HTTP/1.1 403 Forbidden\r\n\r\n');
      }
    },
    countStreams: (learnerId: number) => socketsOf(learnerId).length,
    sendMessage: (learnerId: number, text: string) => {
      // New conversations are appended, so the last one is the learner's latest. The result is
      // false when the learner has none.
      const conversation = conversationsWith(learnerId).at(-1);
      return conversation !== undefined && Boolean(addActivity(conversation, say(text)));
    },
    // Sets the expiry to 0 instead of deleting the tokens, so the endpoints still recognise them
    // and answer "TokenExpired". Streams that are already open stay open.
    expireTokens: (learnerId: number) => {
      for (const { tokens } of conversationsWith(learnerId))
        tokens.forEach((_, token) => tokens.set(token, 0));
    },
  };
};

export type CoachStreams = ReturnType<typeof openCoachStreams>;
