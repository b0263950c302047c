import type { ChannelAuthorizationCallback } from 'pusher-js';

import { api } from '#/core/api/api';
import { RefusedRequest } from '#/core/api/ApiClient';
import type { Id } from '#/core/api/values';
import { envSettings } from '#/core/config/envSettings';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { clearStore } from '#/core/session/authActions';
import { untilNextTry } from '#/core/store/backoff';
import { forEachEvent, openChannel } from '#/core/store/channels';
import { call, put, race, type Saga, select, take, takeLatest, type WatcherList } from '#/core/store/effects';
import { withFailureWarning } from '#/core/store/failures';
import { rememberRequest } from '#/core/store/lateResponses';
import { realtime } from '#/platform/realtime';

import * as actions from '../actions';
import { formatUnreadMessagesCountByTalk } from '../formatters';
import { communitySocket } from '../realtime/communitySocket';
import type { ServerCounts } from '../responses';
import { hasAccessToCommunitySelector } from '../selectors/records';
import { toId } from '../utils';

type Authorization = Parameters<ChannelAuthorizationCallback>[1];

/**
 * Keeps trying while the connection lasts, unless the server refuses. Runs again after every reconnection, so it
 * always uses the current server and token.
 */
export function* authorizeTalkChannelSaga({
  payload,
}: ReturnType<typeof actions.authorizeTalkChannel>): Saga {
  const { talkId, socketId, channelName, onDone } = payload;
  const fields = { socket_id: socketId, channel_name: channelName, talkId, referrer: 'mobile' };
  for (let tries = 1; communitySocket.getSocketId(talkId) === socketId; tries += 1) {
    try {
      const authorization = yield* api.postUrlEncoded<Authorization>(
        '/communitysockets/authenticate',
        fields,
      );
      if (!authorization?.auth) throw new Error('The response holds no authorization');
      return onDone(null, authorization);
    } catch (error) {
      if (error instanceof RefusedRequest) return onDone(error, null);
      yield* untilNextTry(tries);
    }
  }
}

type SocketData = { idtalk?: Id; userId?: Id; onlineUsers?: unknown };
type SocketPayload = { event?: string; message?: (SocketData & { eventname?: string }) | null } | null;
type CompanySocketEvent = { eventname?: string; data?: SocketData | null };

const ALERTS = ['community-post-message-alert', 'community-delete-message-alert'];
const PRESENCE_EVENTS = ['platform-user-online', 'platform-user-offline', 'message'];

function* fetchTotalUnreadCounts(): Saga {
  const mayReplace = rememberRequest();
  const response = yield* api.get<{ totalUnreadMessagesCountByTalk?: ServerCounts } | null>(
    '/communities/getTotalUnreadMessagesCount',
    { getTotalUnreadMessagesCountByTalk: true, useCache: false },
  );
  const counts = formatUnreadMessagesCountByTalk(response?.totalUnreadMessagesCountByTalk);
  if (mayReplace('unread counts')) yield* put(actions.incrementUnreadMessagesCountsCount(counts));
}

function toSocketAction({ eventname, data }: CompanySocketEvent) {
  const { idtalk, userId, onlineUsers } = data ?? {};
  const talkId = toId(idtalk);
  switch (eventname) {
    case 'community-post-message-alert':
      return talkId && actions.incrementUnreadMessagesCount(talkId);
    case 'community-delete-message-alert':
      return talkId && actions.decrementUnreadMessagesCount(talkId);
    case 'event_connected':
      return Array.isArray(onlineUsers) && actions.storeOnlineUsers(onlineUsers);
    case 'event_online':
      return userId && actions.addOnlineUser(userId);
    case 'event_offline':
      return userId && actions.removeOnlineUser(userId);
    default:
      return undefined;
  }
}

function* handleSocketEvent(event: CompanySocketEvent): Saga {
  if (event.eventname === 'reconnect') {
    yield* withFailureWarning('Failed to fetch the unread counts', fetchTotalUnreadCounts());
  }
  const action = toSocketAction(event);
  if (action) yield* put(action);
}

/** Keeps trying unless the server refuses: the socket only reconnects by itself once it has been opened. */
function* authenticateSocket(): Saga<string> {
  for (let failures = 1; ; failures += 1) {
    try {
      yield* fetchTotalUnreadCounts();
      return yield* api.post<string>('/communitysockets/authenticateSocket');
    } catch (error) {
      if (error instanceof RefusedRequest) throw error;
      yield* untilNextTry(failures);
    }
  }
}

/** They take about 40 seconds. */
const VERSION_2_ATTEMPTS = 10;

type SocketClient = Awaited<ReturnType<typeof realtime.loadSocketClient>>;

/** The channel closes if the server speaks the protocol of Socket.IO 2, or after the given number of failures. */
const openCompanySocket = (io: SocketClient, url: string, query: object, reconnectionAttempts?: number) =>
  openChannel<CompanySocketEvent>((emit, close) => {
    // A cached manager would present the previous learner's query.
    const socket = io(url, { transports: ['websocket'], query, forceNew: true, reconnectionAttempts });
    for (const name of ALERTS) {
      socket.on(name, (alert: SocketPayload) =>
        emit({ eventname: alert?.message?.eventname, data: alert?.message }),
      );
    }
    for (const name of PRESENCE_EVENTS) {
      socket.on(name, (presence: SocketPayload) =>
        emit({ eventname: presence?.event, data: presence?.message }),
      );
    }
    socket.io.on('reconnect', () => emit({ eventname: 'reconnect' }));
    socket.io.on('reconnect_failed', close);
    // Network errors come as this event too.
    socket.on('connect_error', error => {
      if (String(error).includes('v2.x')) close();
    });
    return () => {
      socket.io.off('reconnect');
      socket.off().disconnect();
    };
  });

function* listenToCompanySocket(): Saga {
  const response = yield* authenticateSocket();
  const { authSignature, companyId }: { authSignature?: string; companyId?: Id } = JSON.parse(response);
  if (!authSignature || !companyId) return;
  const { SOCKET_IO_HOST, SOCKET_IO_PORT, SOCKET_IO_AUTH_KEY } = envSettings;
  const url = `${SOCKET_IO_HOST}:${SOCKET_IO_PORT}/company_${companyId}`;
  const query = {
    redisResourceKey: 'community:access',
    authSignature,
    userId: yield* select(userIdSelector),
    redisResourceSetName: 'talks',
    socketIoAuthKey: SOCKET_IO_AUTH_KEY,
  };
  const io = yield* call(realtime.loadSocketClient);
  yield* forEachEvent(openCompanySocket(io, url, query), handleSocketEvent);
  const io2 = yield* call(realtime.loadSocketClient2);
  yield* forEachEvent(openCompanySocket(io2, url, query, VERSION_2_ATTEMPTS), handleSocketEvent);
  // Starts again with the current client, because the older one does not report a newer server.
  yield* put(actions.initSocketIO());
}

function* initSocketConnectionSaga(): Saga {
  if (!(yield* select(hasAccessToCommunitySelector))) return;
  // The stored list is from the last time the app ran.
  yield* put(actions.storeOnlineUsers([]));
  try {
    yield* race({ listening: listenToCompanySocket(), closed: take([actions.closeSocketIO, clearStore]) });
  } catch {
    // The community works without the socket. Nothing is logged: the error may quote the handshake's secrets.
  }
}

export const socketIoSaga: WatcherList = [takeLatest(actions.initSocketIO, initSocketConnectionSaga)];
