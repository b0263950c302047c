import { setTimeout } from 'node:timers/promises';

import { ApiClient, isGranted } from '#/core/api/ApiClient';
import { getEnvSettings } from '#/core/config/envSettings';
import { type Server, settings } from '#/core/config/settings';

import { PASSWORD } from '../../sandbox/data/learners';
import { type Sandbox, startSandbox } from '../../sandbox/server';

declare global {
  /** Node's `fetch`; the device version needs a native module. */
  var originalfetch: typeof fetch | undefined;
}

export { PASSWORD };

/** Signs a learner in by password and returns the tokens. */
export const signIn = async (username = 'learner', subdomain = 'tindral', server: Server = 'aws') => {
  const answer = await ApiClient.getAuthenticationToken(username, PASSWORD, subdomain, server);
  if (!isGranted(answer)) throw new Error(`Not signed in: ${JSON.stringify(answer)}`);
  return { accessToken: answer.access_token, refreshToken: answer.refresh_token };
};

/** Bounds the wait for a response that a test has delayed on purpose. */
const LEFTOVER_TIME_LIMIT = 2000;

const pendingRequests = new Set<Promise<unknown>>();

const tracked =
  (send: typeof fetch): typeof fetch =>
  (...args) => {
    const response = send(...args);
    const forget = () => pendingRequests.delete(settled);
    const settled: Promise<unknown> = response.then(forget, forget);
    pendingRequests.add(settled);
    return response;
  };

/** A cancelled saga's request still reaches the sandbox, where it would use up the next test's disturbance. */
const waitForLeftoverRequests = async () => {
  await Promise.race([Promise.all(pendingRequests), setTimeout(LEFTOVER_TIME_LIMIT, null, { ref: false })]);
  pendingRequests.clear();
};

/**
 * Starts a sandbox with both production servers on free ports and points the app at it. Call at the top level
 * of a test file.
 */
export const startTestSandbox = () => {
  const platform: { current?: Sandbox } = {};
  const running = () => {
    if (!platform.current) throw new Error('The sandbox has not started yet');
    return platform.current;
  };

  beforeAll(async () => {
    globalThis.fetch = tracked(globalThis.originalfetch ?? globalThis.fetch);
    const sandbox = await startSandbox({ host: '127.0.0.1', apiPort: 0, socketPort: 0, secondApiPort: 0 });
    platform.current = sandbox;
    getEnvSettings('production', 'aws').MW_URL = sandbox.urls.api;
    getEnvSettings('production', 'ovh').MW_URL = sandbox.urls.secondApi ?? '';
    getEnvSettings('production', 'aws').SQS_TIME_URL = `${sandbox.urls.api}/collector/send`;
    getEnvSettings('production', 'ovh').SQS_TIME_URL = `${sandbox.urls.secondApi}/collector/send`;
    getEnvSettings('production', 'aws').SECRET_BOT_KEY = getEnvSettings('local').SECRET_BOT_KEY;
    Object.assign(settings, {
      addressEchoUrl: `${sandbox.urls.api}/address`,
      chatbotUrl: sandbox.urls.api,
      linkPreviewUrl: `${sandbox.urls.api}/previews`,
      documentServiceUrl: `${sandbox.urls.api}/box`,
      identityPoolUrl: `${sandbox.urls.api}/identity`,
      topicServiceUrl: `${sandbox.urls.api}/topics`,
    });
  });
  beforeEach(async () => {
    await waitForLeftoverRequests();
    running().control.reset();
  });
  afterAll(() => running().stop());

  return {
    get control() {
      return running().control;
    },
  };
};
