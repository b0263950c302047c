import { createServer, type Server } from 'node:http';
import { createApi } from './api';
import { openChannels } from './channels';
import { openCompanySocket } from './companySocket';
import { type Control, controlRoutes, createControl } from './control';
import type { Company } from './data/companies';
import { endpoints } from './endpoints';
import { openCoachStreams } from './features/coach/streams';
import { createPlatform } from './platform';
import type { ReceivedRequest } from './state';

interface SandboxOptions {
  /** The host to bind to. Defaults to all interfaces. */
  host?: string;
  apiPort?: number;
  socketPort?: number;
  /** Starts the second production server. Its companies are then served only there. */
  secondApiPort?: number;
  /** Called for each request that violates the API contract. */
  onFault?: (request: ReceivedRequest) => void;
}

export interface Sandbox {
  urls: { api: string; secondApi: string | null; socket: string };
  control: Control;
  stop: () => Promise<void>;
}

const listen = (server: Server, port: number, host: string | undefined) =>
  new Promise<string>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, () => {
      const address = server.address();
      const openedPort = typeof address === 'object' && address ? address.port : port;
      resolve(`http://${host ?? 'localhost'}:${openedPort}`);
    });
  });

const close = (server: Server) =>
  new Promise<void>(resolve => {
    server.close(() => resolve());
    server.closeAllConnections();
  });

export const startSandbox = async ({
  host,
  apiPort = 1080,
  socketPort = 3000,
  secondApiPort,
  onFault = () => {},
}: SandboxOptions = {}): Promise<Sandbox> => {
  const platform = createPlatform();
  const companySocket = openCompanySocket(platform);
  const channels = openChannels(platform);
  const coach = openCoachStreams(platform);
  const control = createControl(platform, companySocket, channels, coach);
  const routes = [...endpoints, ...controlRoutes(control)];
  const openApi = (livesHere: (company: Company) => boolean) =>
    createServer(createApi({ platform, routes, livesHere, onFault }));

  const hasSecond = secondApiPort !== undefined;
  const api = openApi(({ server }) => !hasSecond || server === 'aws');
  const secondApi = hasSecond ? openApi(({ server }) => server === 'ovh') : null;
  api.on('upgrade', channels.upgrade);
  api.on('upgrade', coach.upgrade);
  const stop = async () => {
    platform.stopping.abort();
    await Promise.all([companySocket.close(), close(api), secondApi && close(secondApi)]);
  };

  try {
    const urls = {
      api: await listen(api, apiPort, host),
      secondApi: secondApi && (await listen(secondApi, secondApiPort ?? 0, host)),
      socket: await listen(companySocket.server, socketPort, host),
    };
    return { urls, control, stop };
  } catch (error) {
    await stop();
    throw error;
  }
};
