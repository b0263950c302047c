import { ApiClient, isGranted } from '#/core/api/ApiClient';
import { getEnvSettings } from '#/core/config/envSettings';
import { type Server, settings } from '#/core/config/settings';

import { PASSWORD } from '../../sandbox/data/learners';
import { type Sandbox, startSandbox } from '../../sandbox/server';

declare global {
  /** Node's own `fetch`: the one of the devices needs their native module. */
  var originalfetch: typeof fetch | undefined;
}

export { PASSWORD };

/** The tokens of a learner who signs in with the password. */
export const signIn = async (username = 'learner', subdomain = 'tindral', server: Server = 'aws') => {
  const answer = await ApiClient.getAuthenticationToken(username, PASSWORD, subdomain, server);
  if (!isGranted(answer)) throw new Error(`Not signed in: ${JSON.stringify(answer)}`);
  return { accessToken: answer.access_token, refreshToken: answer.refresh_token };
};

/**
 * Starts a local platform with both production servers at ports of its own, and leads the application's
 * requests there. To be called while a test file loads.
 */
export const startTestSandbox = () => {
  const platform: { current?: Sandbox } = {};
  const running = () => {
    if (!platform.current) throw new Error('The local platform does not run yet');
    return platform.current;
  };

  beforeAll(async () => {
    if (globalThis.originalfetch) globalThis.fetch = globalThis.originalfetch;
    const sandbox = await startSandbox({ host: '127.0.0.1', apiPort: 0, socketPort: 0, secondApiPort: 0 });
    platform.current = sandbox;
    getEnvSettings('production', 'aws').MW_URL = sandbox.urls.api;
    getEnvSettings('production', 'ovh').MW_URL = sandbox.urls.secondApi ?? '';
    jest.replaceProperty(settings, 'addressEchoUrl', `${sandbox.urls.api}/address`);
  });
  beforeEach(() => running().control.reset());
  afterAll(() => running().stop());

  return {
    get control() {
      return running().control;
    },
  };
};
