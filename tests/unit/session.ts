import { Analytics } from '#/core/services/Analytics';
import { ToastService } from '#/core/services/ToastService';
import { dispatchLogin } from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { createFlagSelector, type FlagName } from '#/core/store/flags';
import { closeSocketIO, initSocketIO } from '#/modules/community';
import { links } from '#/platform/links';
import { network } from '#/platform/network';
import { splash } from '#/platform/splash';
import { loginSagas } from '#/root/sagas';
import { localeSaga } from '#/root/sagas/locale';

import { Reply } from '../../sandbox/http/reply';
import { startStore } from './runningStore';
import { signIn } from './sandbox';
import { until } from './until';

export const showError = jest.spyOn(ToastService, 'showError').mockImplementation();
export const logEvent = jest.spyOn(Analytics, 'logEvent').mockImplementation();
export const isConnected = jest.spyOn(network, 'isConnected');
export const initialUrl = jest.spyOn(links, 'initialUrl');
const hideSplash = jest.spyOn(splash, 'hide').mockResolvedValue();

/** A signed-out store that runs the start-up, sign-in and sign-out sagas. */
export const startSession = () => {
  const running = startStore([...loginSagas, ...localeSaga]);
  const { store, sent } = running;
  const flag = (name: FlagName) => createFlagSelector(name)(store.getState());
  return {
    ...running,
    flag,
    state: () => store.getState(),
    session: () => store.getState().authentication,
    /** Dispatches the action and waits until its saga clears the flag. */
    perform: async (action: Parameters<typeof store.dispatch>[0], flagName: FlagName) => {
      store.dispatch(action);
      await until(() => !flag(flagName));
    },
    /** Runs startup until the splash screen is hidden. */
    launch: async () => {
      hideSplash.mockClear();
      store.dispatch(dispatchLogin());
      await until(() => hideSplash.mock.calls.length > 0 && !flag('APP_DISPATCH_LOADING'));
    },
    loggedIn: () => until(() => sent(initSocketIO).length > 0),
    loggedOut: () => until(() => sent(closeSocketIO).length > 0),
  };
};

export const getLogin = async (
  username = 'learner',
  subdomain = 'tindral',
  server: 'aws' | 'ovh' = 'aws',
) => {
  AuthSession.subdomain = subdomain;
  const tokens = await signIn(username, subdomain, server);
  return { ...tokens, subdomain, frontUrl: null, method: 'ClassicAuth', server };
};

beforeEach(() => {
  for (const mock of [showError, logEvent]) mock.mockClear();
  isConnected.mockResolvedValue(true);
  initialUrl.mockResolvedValue(null);
  Object.assign(AuthSession, { subdomain: null, server: null, allowed_auths: [], partnerId: null });
});

export const json = (text: string, status = 200) => new Reply(text, 'application/json', status);
