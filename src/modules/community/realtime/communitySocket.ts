import type Pusher from 'pusher-js';
import type { ChannelAuthorizationHandler, Options, PresenceChannel } from 'pusher-js';

import { envSettings } from '#/core/config/envSettings';
import { requireSetting, settings } from '#/core/config/settings';
import { device } from '#/platform/device';
import { realtime } from '#/platform/realtime';

import type { TalkChannelEvent } from '../constants';

type ChannelMember = { id: string; info?: { displayName?: string } | null };

type EventName = TalkChannelEvent | 'pusher:subscription_succeeded';
type Handler = (data: unknown, metadata?: { user_id?: string | number }) => void;
type Binding = { event: EventName; handler: Handler };

type Connection = {
  /** The number of screens that hold the connection: both talk routes can show the same talk. */
  useCount: number;
  bindings: Set<Binding>;
  /** Absent while the client library loads. */
  live?: { client: Pusher; channel: PresenceChannel };
};

const UNREAD_CHANNEL = 'talk-unread-messages';
const ANDROID_ACTIVITY_TIMEOUT = 60_000;

const connections = new Map<number, Connection>();

/** Points the client at another host than its cluster's, if the build names one. */
function getHostOptions(): Partial<Options> {
  if (!settings.channelsUrl) return {};
  const [, scheme, wsHost, port] = /^(\w+):\/\/([^:/]+):?(\d*)/.exec(settings.channelsUrl) ?? [];
  const ports = port ? { wsPort: Number(port), wssPort: Number(port) } : {};
  return { wsHost, ...ports, forceTLS: scheme !== 'ws', enabledTransports: ['ws'] };
}

async function connect(talkId: number, connection: Connection, authorize: ChannelAuthorizationHandler) {
  const Client = await realtime.loadChannelClient();
  if (connections.get(talkId) !== connection) return;
  const client = new Client(requireSetting(envSettings, 'PUSHER_APP_KEY'), {
    cluster: envSettings.PUSHER_CLUSTER,
    forceTLS: envSettings.PUSHER_ENCRYPTED,
    channelAuthorization: { customHandler: authorize },
    ...(device.system !== 'ios' && { activityTimeout: ANDROID_ACTIVITY_TIMEOUT }),
    ...getHostOptions(),
  });
  // The name's prefix makes it a presence channel, which the client's typings cannot tell.
  const channel = client.subscribe(`presence-talk-${talkId}`) as PresenceChannel;
  client.subscribe(UNREAD_CHANNEL);
  connection.bindings.forEach(({ event, handler }) => channel.bind(event, handler));
  connection.live = { client, channel };
}

const liveConnection = (talkId: number) => connections.get(talkId)?.live;

/** One realtime connection per open talk. Operations on a talk without a connection do nothing. */
export const communitySocket = {
  /** Returns false if the talk was connected already; every call needs its own `resetConnection`. */
  initConnection(talkId: number, authorize: ChannelAuthorizationHandler) {
    const shared = connections.get(talkId);
    if (shared) {
      shared.useCount += 1;
      return false;
    }
    const connection: Connection = { useCount: 1, bindings: new Set() };
    connections.set(talkId, connection);
    connect(talkId, connection, authorize).catch(error => console.warn('Failed to connect a talk', error));
    return true;
  },

  resetConnection(talkId: number) {
    const connection = connections.get(talkId);
    if (!connection) return;
    connection.useCount -= 1;
    if (connection.useCount > 0) return;
    connections.delete(talkId);
    const client = connection.live?.client;
    client?.allChannels().forEach(channel => client.unsubscribe(channel.unbind_all().name));
    client?.disconnect();
  },

  /** Returns a function that unbinds the handler. */
  bindEventOnTalkChannel(talkId: number, event: EventName, handler: Handler) {
    const connection = connections.get(talkId);
    const binding = { event, handler };
    connection?.bindings.add(binding);
    connection?.live?.channel.bind(event, handler);
    return () => {
      connection?.bindings.delete(binding);
      connection?.live?.channel.unbind(event, handler);
    };
  },

  triggerEventOnTalkChannel(talkId: number, event: TalkChannelEvent, data: object) {
    const channel = liveConnection(talkId)?.channel;
    if (channel?.subscribed) channel.trigger(event, data);
  },

  getMembersOnTalkChannel(talkId: number) {
    const members: ChannelMember[] = [];
    liveConnection(talkId)?.channel.members.each((member: ChannelMember) => members.push(member));
    return members;
  },

  getSocketId(talkId: number) {
    const connection = liveConnection(talkId)?.client.connection;
    return connection?.state === 'connected' ? connection.socket_id : undefined;
  },
};
