import { createServer } from 'node:http';
import { Server, type Socket } from 'socket.io';
import { learnerById } from './learners';
import type { Platform } from './platform';

const NAMESPACE = /^\/company_(\d+)$/;

/** Validates the handshake query. Returns the problem, or null if it is valid. */
const faultOf = ({ handshake: { query }, nsp }: Socket, { settings, state }: Platform) => {
  const learner = learnerById(state, state.socketSignatures.get(String(query.authSignature)));
  const company = state.companies.find(({ subdomain }) => subdomain === learner?.company);
  if (query.socketIoAuthKey !== settings.socketKey) return 'socketIoAuthKey is wrong';
  if (query.redisResourceKey !== 'community:access') return 'redisResourceKey is wrong';
  if (query.redisResourceSetName !== 'talks') return 'redisResourceSetName is wrong';
  if (!learner) return 'authSignature is unknown';
  if (query.userId !== String(learner.id)) return 'userId is not the one that was authenticated';
  if (nsp.name !== `/company_${company?.id}`) return 'The namespace is that of another company';
  return null;
};

/** One namespace per company, which broadcasts presence to its learners. */
export const openCompanySocket = (platform: Platform) => {
  const server = createServer();
  const io = new Server(server, { cors: { origin: '*' }, transports: ['websocket'] });
  const companies = io.of(NAMESPACE);

  companies.use((socket, next) => {
    const fault = faultOf(socket, platform);
    next(fault === null ? undefined : new Error(fault));
  });

  const connected = new Map<Socket, number>();
  const socketsOf = (userIds: number[]) =>
    [...connected].filter(([, userId]) => userIds.includes(userId)).map(([socket]) => socket);
  platform.realtime.on('users', (userIds, event, payload) =>
    socketsOf(userIds).forEach(socket => socket.emit(event, payload)),
  );
  platform.realtime.on('drop', userId => socketsOf([userId]).forEach(socket => socket.conn.close()));

  companies.on('connection', async socket => {
    const userId = Number(socket.handshake.query.userId);
    connected.set(socket, userId);
    const learner = learnerById(platform.state, userId);
    const present = await socket.nsp.fetchSockets();
    const onlineUsers = new Set([
      ...platform.state.learners
        .filter(({ online, company }) => online && company === learner?.company)
        .map(({ id }) => id),
      ...present.map(({ handshake }) => Number(handshake.query.userId)),
    ]);
    socket.emit('message', { event: 'event_connected', message: { onlineUsers: [...onlineUsers] } });
    socket.broadcast.emit('platform-user-online', { event: 'event_online', message: { userId } });
    socket.on('disconnect', () => {
      connected.delete(socket);
      if (socketsOf([userId]).length > 0) return;
      socket.nsp.emit('platform-user-offline', { event: 'event_offline', message: { userId } });
    });
  });

  return {
    server,
    send: (companyId: number, event: string, payload: unknown) =>
      io.of(`/company_${companyId}`).emit(event, payload),
    close: () => io.close(),
  };
};

export type CompanySocket = ReturnType<typeof openCompanySocket>;
