import NativeServer from '@dr.pogodin/react-native-static-server';

import { appState } from '#/platform/appState';
import type { RunningServer, StaticServer } from './types';

// The native side runs one server, and its stop ends whichever that is. So starts and stops take turns.
let lastTurn: Promise<unknown> = Promise.resolve();
let current: { server: NativeServer; unsubscribe: () => void } | undefined;

const inTurn = <Result>(work: () => Promise<Result>) => {
  const result = lastTurn.then(work);
  lastTurn = result.catch(() => {});
  return result;
};

const stopCurrent = async () => {
  const stopping = current;
  current = undefined;
  stopping?.unsubscribe();
  await stopping?.server.stop();
};

const start = async (fileDir: string): Promise<RunningServer> => {
  await stopCurrent().catch((error: unknown) => console.warn('The previous server did not stop', error));
  const server = new NativeServer({ fileDir, hostname: '127.0.0.1', port: 0, stopInBackground: false });
  const url = await server.start();
  const whileCurrent = (work: () => Promise<unknown>) =>
    inTurn(async () => {
      if (current?.server === server) await work();
    });

  // iOS drops the socket of a suspended app. A restart keeps the port, and does nothing to a running server.
  const unsubscribe = appState.subscribe(state => {
    if (state !== 'active') return;
    whileCurrent(() => server.start()).catch((error: unknown) => console.warn('The server is down', error));
  });
  current = { server, unsubscribe };
  return { url, stop: () => whileCurrent(stopCurrent) };
};

export const staticServer: StaticServer = {
  prepare: async () => {},
  start: directory => inTurn(() => start(directory)),
};
