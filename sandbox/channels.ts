import { randomBytes, randomInt } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import Pusher from 'pusher';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Platform } from './platform';

interface Member {
  user_id: string;
  user_info?: object;
}

interface Client {
  socket: WebSocket;
  socketId: string;
  /** The origin that the client used to reach the sandbox, for `{{origin}}` in events. */
  origin: string;
  /** The subscribed channels, with the member for a presence channel. */
  channels: Map<string, Member | null>;
}

interface Frame {
  event?: string;
  channel?: string;
  data?: { channel?: string; auth?: string; channel_data?: string };
}

const SECRET = randomBytes(16).toString('hex');
const ACTIVITY_TIMEOUT_SECONDS = 120;
const UNKNOWN_KEY = 4001;

/** Signs channel authorizations with the service's official server library. */
export const channelSigner = ({ settings }: Pick<Platform, 'settings'>) =>
  new Pusher({ appId: 'sandbox', key: settings.channelsKey ?? '', secret: SECRET, cluster: 'eu' });

function send({ socket, origin }: Client, event: string, data: unknown, more: object = {}) {
  const text = JSON.stringify(data).replaceAll('{{origin}}', origin);
  socket.send(JSON.stringify({ event, data: text, ...more }));
}

function createHub(platform: Platform) {
  const clients = new Set<Client>();
  const clientsOn = (channel: string) => [...clients].filter(({ channels }) => channels.has(channel));
  const membersOn = (channel: string) =>
    clientsOn(channel).flatMap(({ channels }) => channels.get(channel) ?? []);
  const isPresent = (channel: string, member: Member) =>
    membersOn(channel).some(({ user_id }) => user_id === member.user_id);

  function publish(channel: string, event: string, data: unknown, exceptSocketId?: string, more?: object) {
    for (const client of clientsOn(channel)) {
      if (client.socketId !== exceptSocketId) send(client, event, data, { channel, ...more });
    }
  }

  function subscribe(client: Client, { channel = '', auth, channel_data = '' }: NonNullable<Frame['data']>) {
    if (!channel.startsWith('presence-')) {
      client.channels.set(channel, null);
      return send(client, 'pusher_internal:subscription_succeeded', {}, { channel });
    }
    const member: Member = JSON.parse(channel_data);
    if (auth !== channelSigner(platform).authorizeChannel(client.socketId, channel, member).auth) {
      throw new Error('Invalid signature');
    }
    if (!isPresent(channel, member)) publish(channel, 'pusher_internal:member_added', member);
    client.channels.set(channel, member);
    const hash = Object.fromEntries(membersOn(channel).map(({ user_id, user_info }) => [user_id, user_info]));
    const presence = { ids: Object.keys(hash), hash, count: Object.keys(hash).length };
    send(client, 'pusher_internal:subscription_succeeded', { presence }, { channel });
  }

  function unsubscribe(client: Client, channel: string) {
    const member = client.channels.get(channel);
    client.channels.delete(channel);
    if (member && !isPresent(channel, member)) {
      publish(channel, 'pusher_internal:member_removed', { user_id: member.user_id });
    }
  }

  function handle(client: Client, { event = '', channel = '', data = {} }: Frame) {
    if (event === 'pusher:ping') return send(client, 'pusher:pong', {});
    if (event === 'pusher:subscribe') return subscribe(client, data);
    if (event === 'pusher:unsubscribe') return unsubscribe(client, data.channel ?? '');
    const member = client.channels.get(channel);
    if (!event.startsWith('client-') || !member) throw new Error(`The event "${event}" is not allowed here`);
    publish(channel, event, data, client.socketId, { user_id: member.user_id });
  }

  function welcome(socket: WebSocket, origin: string) {
    const client: Client = {
      socket,
      origin,
      socketId: `${randomInt(1e6)}.${randomInt(1e8)}`,
      channels: new Map(),
    };
    clients.add(client);
    socket.on('message', frame => {
      try {
        handle(client, JSON.parse(String(frame)));
      } catch (error) {
        socket.send(JSON.stringify({ event: 'pusher:error', data: { code: null, message: String(error) } }));
      }
    });
    socket.on('error', () => socket.terminate());
    socket.on('close', () => {
      clients.delete(client);
      for (const channel of client.channels.keys()) unsubscribe(client, channel);
    });
    const greeting = { socket_id: client.socketId, activity_timeout: ACTIVITY_TIMEOUT_SECONDS };
    send(client, 'pusher:connection_established', greeting);
  }

  return { clients, membersOn, publish, welcome };
}

/** The realtime channel service (Pusher Channels protocol 7), at "/app/" and the key on the API's port. */
export function openChannels(platform: Platform) {
  const { clients, membersOn, publish, welcome } = createHub(platform);
  const sockets = new WebSocketServer({ noServer: true });

  const upgrade = (request: IncomingMessage, connection: Duplex, head: Buffer) => {
    const key = /^\/app\/([^/?]+)/.exec(request.url ?? '')?.[1];
    if (key === undefined) return;
    sockets.handleUpgrade(request, connection, head, socket => {
      if (key === platform.settings.channelsKey) welcome(socket, `http://${request.headers.host}`);
      else socket.close(UNKNOWN_KEY, 'Unknown application key');
    });
  };
  platform.realtime.on('channel', publish);
  platform.realtime.on('drop', userId => {
    for (const { socket, channels } of clients) {
      if ([...channels.values()].some(member => member?.user_id === String(userId))) socket.terminate();
    }
  });
  platform.stopping.signal.addEventListener('abort', () =>
    sockets.clients.forEach(socket => socket.terminate()),
  );

  return {
    upgrade,
    userIdsOn: (channel: string) => membersOn(channel).map(({ user_id }) => Number(user_id)),
  };
}

export type Channels = ReturnType<typeof openChannels>;
