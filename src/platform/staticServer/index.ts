import NativeServer from '@dr.pogodin/react-native-static-server';
import { Platform } from 'react-native';

import { appState } from '#/platform/appState';
import type { RunningServer, StaticServer } from './types';

/** Many packages save in an `unload` handler, which newer versions of Android's web view ignore unless permitted. */
const PERMIT_UNLOAD = `server.modules += ("mod_setenv")
  setenv.add-response-header = ("Permissions-Policy" => "unload=*")`;

/** In seconds. Before a restart, the server waits for open transfers, and accepts no others meanwhile. */
const STOP_SOON = 'server.feature-flags += ("server.graceful-shutdown-timeout" => 1)';

// The native side runs one server, and `stop` ends whichever is running, so calls are serialised.
let lastTurn: Promise<unknown> = Promise.resolve();
let current: { server: NativeServer; unsubscribe: () => void } | undefined;

const inTurn = <Result>(work: () => Promise<Result>) => {
  const result = lastTurn.then(work);
  lastTurn = result.catch(() => {});
  return result;
};

const warnNotStopped = (error: unknown) => console.warn('The server did not stop', error);

const stopCurrent = async () => {
  const stopping = current;
  current = undefined;
  stopping?.unsubscribe();
  await stopping?.server.stop();
};

const start = async (fileDir: string): Promise<RunningServer> => {
  await stopCurrent().catch(warnNotStopped);
  const server = new NativeServer({
    fileDir,
    hostname: '127.0.0.1',
    port: 0,
    stopInBackground: false,
    extraConfig: `${PERMIT_UNLOAD}\n${STOP_SOON}`,
  });
  const url = await server.start();
  const whileCurrent = (work: () => Promise<unknown>) =>
    inTurn(async () => {
      if (current?.server === server) await work();
    });

  // iOS can close the socket of a suspended app while the library still counts the server as running.
  let mayBeClosed = false;
  const resume = async () => {
    if (mayBeClosed) await server.stop().catch(warnNotStopped);
    mayBeClosed = false;
    // Keeps the port, and does nothing to a running server.
    await server.start();
  };
  const unsubscribe = appState.subscribe(state => {
    if (state === 'background') mayBeClosed = Platform.OS === 'ios';
    if (state !== 'active') return;
    whileCurrent(resume).catch((error: unknown) => console.warn('The server is down', error));
  });
  current = { server, unsubscribe };
  return { url, stop: () => whileCurrent(stopCurrent) };
};

export const staticServer: StaticServer = {
  prepare: async () => {},
  start: directory => inTurn(() => start(directory)),
};
