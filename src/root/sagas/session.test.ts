import { api } from '#/core/api/api';
import { ApiClient } from '#/core/api/ApiClient';
import { callWithTokenRefresh } from '#/core/api/callWithTokenRefresh';
import { storeCompanyInfos } from '#/core/company/companyInfos';
import { companyIdSelector } from '#/core/company/companySettingsSelectors';
import { i18n } from '#/core/i18n/i18n';
import { storeLocale } from '#/core/i18n/localeStore';
import { NavigationService } from '#/core/navigation/NavigationService';
import { userFirstnameSelector } from '#/core/profile/profileSelectors';
import { Analytics } from '#/core/services/Analytics';
import { ToastService } from '#/core/services/ToastService';
import {
  acceptTermsOfUse,
  changePassword,
  clearStore,
  dispatchLogin,
  handleLoginState,
  loginByToken,
  logOut,
  registerUser,
  runChecksOnLogin,
  storeTokens,
  validateSubdomain,
} from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { AUTH_SCREENS, FLAGS } from '#/core/session/constants';
import { storeConnectionState } from '#/core/store/connection';
import { all } from '#/core/store/effects';
import { createFlagSelector, type FlagName } from '#/core/store/flags';
import { storeRestored } from '#/core/store/persistence';
import { clearCustomizations } from '#/kit/theme/customization';
import { closeSocketIO, initSocketIO } from '#/modules/community';
import { refreshPushToken, sendPushToken } from '#/modules/push';
import { files } from '#/platform/files';
import { links } from '#/platform/links';
import { network } from '#/platform/network';
import { secureStorage } from '#/platform/secureStorage';
import { splash } from '#/platform/splash';
import { updates } from '#/platform/updates';
import { loginSagas } from '#/root/sagas';
import { localeSaga } from '#/root/sagas/locale';
import { dispatchLoginSaga } from '#/root/sagas/startUp';

import { Reply } from '../../../sandbox/http/reply';
import { startStore } from '../../../tests/unit/runningStore';
import { PASSWORD, signIn, startTestSandbox } from '../../../tests/unit/sandbox';

jest.mock('#/kit/theme/fonts', () => ({ loadFont: async () => {} }));

const platform = startTestSandbox();

const showError = jest.spyOn(ToastService, 'showError').mockImplementation();
const logEvent = jest.spyOn(Analytics, 'logEvent').mockImplementation();
const isConnected = jest.spyOn(network, 'isConnected');
const initialUrl = jest.spyOn(links, 'initialUrl');
const hideSplash = jest.spyOn(splash, 'hide').mockResolvedValue();

const until = async (condition: () => boolean) => {
  const end = Date.now() + 4000;
  while (!condition()) {
    if (Date.now() > end) throw new Error(`Never came true: ${condition}`);
    await new Promise(resolve => setTimeout(resolve, 5));
  }
};

const start = () => {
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

const getLogin = async (username = 'learner', subdomain = 'tindral', server: 'aws' | 'ovh' = 'aws') => {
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

describe('company lookup', () => {
  const ask = async (text: string) => {
    const running = start();
    await running.perform(validateSubdomain(text), FLAGS.VALIDATE_SUBDOMAIN_LOADING);
    return { screen: running.session().currentScreen, error: running.flag(FLAGS.VALIDATE_SUBDOMAIN_ERROR) };
  };

  it.each([
    ['tindral', 'aws', AUTH_SCREENS.AUTH_STATE, 1],
    ['mellby', 'ovh', AUTH_SCREENS.CLASSIC_AUTH_STATE, 2],
    ['mellby.learn.example.org', 'ovh', AUTH_SCREENS.CLASSIC_AUTH_STATE, 1],
  ])('finds %s on the server "%s"', async (text, server, screen, requests) => {
    expect(await ask(text)).toEqual({ screen, error: '' });
    expect(AuthSession).toMatchObject({ subdomain: text.split('.')[0], server });
    expect(platform.control.requests('/mobiles/getCompanyAuthInfos/')).toHaveLength(requests);
  });

  it('distinguishes an unknown company from a network failure', async () => {
    expect(await ask('who/is?this')).toEqual({ screen: null, error: i18n.t('company_not_found') });
    expect(platform.control.requests('/mobiles/getCompanyAuthInfos/who%2Fis%3Fthis')).toHaveLength(2);
    platform.control.disturb({ path: '/mobiles', drop: true, times: 2 });
    expect(await ask('tindral')).toEqual({ screen: null, error: i18n.t('something_went_wrong') });
  });

  it('ignores a late response once a link has signed the learner in elsewhere', async () => {
    const { store, state, loggedIn } = start();
    const login = await getLogin('twofactor', 'mellby', 'ovh');
    let respond: (infos: object) => void = () => {};
    const send = jest.spyOn(ApiClient, 'sendWithoutToken');
    send.mockReturnValueOnce(new Promise(resolve => (respond = resolve)));
    store.dispatch(validateSubdomain('tindral'));
    send.mockRestore();
    store.dispatch(handleLoginState(login));
    await loggedIn();
    respond({ code: 200, subdomain: 'tindral', message: ['normal'] });
    await new Promise(resolve => setTimeout(resolve));
    expect(AuthSession.subdomain).toBe('mellby');
    expect(state().customization.customTitle).toBe('Mellby Academy');
  });

  it('sends no request while offline', async () => {
    const { store, perform, flag } = start();
    store.dispatch(storeConnectionState(false));
    await perform(validateSubdomain('tindral'), FLAGS.VALIDATE_SUBDOMAIN_LOADING);
    expect(flag(FLAGS.VALIDATE_SUBDOMAIN_ERROR)).toBe(i18n.t('something_went_wrong'));
    expect(platform.control.requests()).toEqual([]);
  });
});

describe('signing in and out', () => {
  it("creates a session from the tokens, on the company's server", async () => {
    const { store, sent, state, session, flag, loggedIn } = start();
    const login = await getLogin('twofactor', 'mellby', 'ovh');
    store.dispatch(handleLoginState(login));
    await loggedIn();
    expect(session()).toMatchObject({ accessToken: login.accessToken, subdomain: 'mellby', server: 'ovh' });
    expect(userFirstnameSelector(state())).toBe('Freya');
    expect(companyIdSelector(state())).toBe(2);
    expect(state().customization.primaryColor).toBe('#8a2f62');
    expect(sent(sendPushToken)).toHaveLength(1);
    expect(flag('APP_DISPATCH_LOADING')).toBe(false);
    expect(logEvent).toHaveBeenCalledWith('Login', { method: 'ClassicAuth' });
  });

  it("clears all learner data, even if a directory can't be removed", async () => {
    const { store, state, session, loggedIn, loggedOut } = start();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    const remove = jest.spyOn(files, 'remove').mockRejectedValueOnce(new Error('In use'));
    const warn = jest.spyOn(console, 'warn').mockImplementation();
    store.dispatch(logOut());
    await loggedOut();
    expect(remove.mock.calls.map(([uri]) => uri.replace(files.documentDirectory, ''))).toEqual([
      'images',
      'videos',
      'documents',
      'scorm',
    ]);
    expect(warn).toHaveBeenCalledTimes(1);
    expect(session()).toMatchObject({ accessToken: null, refreshToken: null, subdomain: null });
    expect(userFirstnameSelector(state())).toBe('');
    expect(AuthSession).toMatchObject({ subdomain: null, server: null, allowed_auths: [] });
    remove.mockRestore();
    warn.mockRestore();
  });

  it('removes the files that an interrupted sign-out left', async () => {
    const { store, loggedIn } = start();
    await files.makeDirectory(`${files.documentDirectory}documents`);
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    expect(await files.exists(`${files.documentDirectory}documents`)).toBe(false);
  });

  it('signs out again when the profile cannot be fetched, even from the sign-in page', async () => {
    const { store, sent, session, loggedOut } = start();
    const currentScreen = jest.spyOn(NavigationService, 'getCurrentScreen').mockReturnValue('Login');
    store.dispatch(logOut());
    expect(sent(clearStore)).toEqual([]);
    const login = await getLogin();
    platform.control.disturb({
      path: '/mobiles/getUserProfile',
      reply: new Reply('{}', 'application/json', 500),
    });
    store.dispatch(handleLoginState(login));
    await loggedOut();
    expect(session().accessToken).toBeNull();
    expect(showError).toHaveBeenCalledWith(i18n.t('something_went_wrong'));
    currentScreen.mockRestore();
  });

  it('shows the reason when the server rejects the new tokens', async () => {
    const { store, sent, session, loggedOut } = start();
    const login = await getLogin();
    platform.control.revokeTokens();
    store.dispatch(handleLoginState(login));
    await loggedOut();
    await until(() => showError.mock.calls.length > 0);
    expect(session().accessToken).toBeNull();
    expect(sent(initSocketIO)).toEqual([]);
  });

  it("doesn't sign out the next learner when the previous sign-in fails late", async () => {
    const { store, sent, session } = start();
    const first = await getLogin();
    const second = await getLogin('jonas');
    platform.control.disturb({ path: '/mobiles/getUserProfile', delay: 100, drop: true });
    store.dispatch(handleLoginState(first));
    await until(() => platform.control.requests('/mobiles/getUserProfile').length === 1);
    store.dispatch(handleLoginState(second));
    await until(() => sent(initSocketIO).length === 1);
    await new Promise(resolve => setTimeout(resolve, 150));
    expect(sent(logOut)).toEqual([]);
    expect(session().accessToken).toBe(second.accessToken);
  });

  it("keeps the next learner's company when the previous one's response arrives late", async () => {
    const { store, state, sent } = start();
    const first = await getLogin();
    const second = await getLogin('twofactor', 'mellby', 'ovh');
    const path = '/mobiles/getCompanyAuthInfos/tindral';
    platform.control.disturb({ path, delay: 200 });
    store.dispatch(handleLoginState(first));
    await until(() => platform.control.requests(path).length === 1);
    store.dispatch(handleLoginState(second));
    await until(() => sent(initSocketIO).length === 1);
    await new Promise(resolve => setTimeout(resolve, 300));
    expect(state().customization.customTitle).toBe('Mellby Academy');
    expect(AuthSession.subdomain).toBe('mellby');
  });
});

it('refreshes expired tokens once for two concurrent requests', async () => {
  const { store, run, loggedIn } = start();
  store.dispatch(handleLoginState(await getLogin()));
  await loggedIn();
  platform.control.expireTokens();
  const readLocale = () =>
    callWithTokenRefresh<string>(ApiClient.sendWithToken, ['GET', '/mobiles/getCurrentUserLocale']);
  const { result } = run(() => all([readLocale(), readLocale()]));
  expect(await result).toEqual(['en-US', 'en-US']);
  const renewals = platform.control
    .requests('/oauth/token')
    .filter(({ body }) => JSON.stringify(body).includes('refresh_token'));
  expect(renewals).toHaveLength(1);
});

it('stays signed in when the token refresh hits a server error', async () => {
  const { store, run, session, loggedIn } = start();
  store.dispatch(handleLoginState(await getLogin()));
  await loggedIn();
  platform.control.expireTokens();
  const readLocale = () =>
    run(() => callWithTokenRefresh<string>(ApiClient.sendWithToken, ['GET', '/mobiles/getCurrentUserLocale']))
      .result;
  const failure = new Reply('{"error":"server_error"}', 'application/json', 500);
  platform.control.disturb({ path: '/oauth/token', reply: failure });
  await expect(readLocale()).rejects.toThrow('Server returned 500 error');
  platform.control.disturb({ path: '/companyplans/canConnect', reply: failure, times: 2 });
  await expect(readLocale()).rejects.toThrow('Server returned 500 error');
  expect(session().accessToken).not.toBeNull();
  expect(await readLocale()).toBe('en-US');
});

const json = (text: string, status = 200) => new Reply(text, 'application/json', status);

describe('a token refresh', () => {
  const TOKEN = '/oauth/token';
  const ADMISSION = '/companyplans/canConnect';

  const startExpired = async () => {
    const running = start();
    running.store.dispatch(handleLoginState(await getLogin()));
    await running.loggedIn();
    platform.control.expireTokens();
    return { ...running, request: () => running.run(() => api.get('/mobiles/getCurrentUserLocale')).result };
  };

  it.each([
    [TOKEN, '[]', false],
    [TOKEN, '{}', false],
    [TOKEN, 'null', false],
    [TOKEN, '{"reason":"user_suspended"}', true],
    [TOKEN, '{"access_token":"alone"}', true],
    [ADMISSION, '[]', false],
    [ADMISSION, '{}', false],
    [ADMISSION, 'null', false],
    [ADMISSION, '""', false],
    [ADMISSION, '"UNKNOWN_CODE"', true],
    [ADMISSION, '{"access_token":"a","refresh_token":"r"}', true],
  ])('fails when %s responds with %s, and signs out: %s', async (path, text, signsOut) => {
    const { request, sent } = await startExpired();
    platform.control.disturb({ path, reply: json(text), times: 2 });
    await expect(request()).rejects.toThrow();
    expect(sent(logOut).length > 0).toBe(signsOut);
    expect(sent(storeTokens)).toHaveLength(1);
  });

  it('stores the new refresh token before the admission check, but not the access token', async () => {
    const { request, session } = await startExpired();
    const before = session();
    platform.control.disturb({ path: ADMISSION, drop: true, times: 2 });
    await expect(request()).rejects.toThrow();
    const stored = JSON.parse(jest.mocked(secureStorage.setItem).mock.lastCall?.[1] ?? '');
    expect(stored).toEqual({ accessToken: before.accessToken, refreshToken: session().refreshToken });
    expect(stored.refreshToken).not.toBe(before.refreshToken);
  });

  it('is admitted under its own company, whichever was typed last', async () => {
    const { request } = await startExpired();
    AuthSession.subdomain = 'mellby';
    expect(await request()).toBe('en-US');
  });
});

describe('startup', () => {
  it('fetches a missing profile, and stays signed in if that fails', async () => {
    const warn = jest.spyOn(console, 'warn').mockImplementation();
    const { store, launch, state, session, loggedIn } = start();
    const { profile } = state();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    store.dispatch(storeRestored({ profile }));
    platform.control.disturb({ path: '/mobiles/getUserProfile', reply: json('{}', 500) });
    await launch();
    expect(session().accessToken).not.toBeNull();
    await launch();
    expect(userFirstnameSelector(state())).toBe('Maya');
    warn.mockRestore();
  });

  it('ends on the sign-in page without a session', async () => {
    const { launch, session } = start();
    await launch();
    expect(session().accessToken).toBeNull();
  });

  it('signs in once with the launch link', async () => {
    const link = encodeURIComponent('https://tindral.example.com/mobileauth?token=link-learner');
    initialUrl.mockResolvedValue(`orvanta://open?link=${link}`);
    const { launch, state, session } = start();
    await launch();
    expect(session()).toMatchObject({ accessToken: expect.any(String), subdomain: 'tindral', server: 'aws' });
    expect(userFirstnameSelector(state())).toBe('Maya');
    expect(logEvent).toHaveBeenCalledWith('Login', { method: 'deeplink' });

    const again = start();
    await again.launch();
    expect(again.session().accessToken).toBeNull();
  });

  it('keeps the link until after the restart for a change of writing direction', async () => {
    const link = encodeURIComponent('https://tindral.example.com/mobileauth?token=link-learner');
    initialUrl.mockResolvedValue(`orvanta://open?link=${link}`);
    const restart = jest.spyOn(updates, 'restart').mockResolvedValue();
    const { store, run } = start();
    store.dispatch(storeLocale('ar-SA'));
    const { cancel } = run(dispatchLoginSaga);
    await until(() => restart.mock.calls.length > 0);
    await new Promise(resolve => setTimeout(resolve, 50));
    expect(platform.control.requests()).toEqual([]);
    cancel();
  });

  it('resumes the session and refreshes its expired tokens', async () => {
    const { store, launch, sent, state, session, loggedIn } = start();
    const login = await getLogin();
    store.dispatch(handleLoginState(login));
    await loggedIn();
    platform.control.expireTokens();
    AuthSession.subdomain = null;
    await launch();
    expect(session().accessToken).not.toBe(login.accessToken);
    expect(sent(refreshPushToken)).toHaveLength(1);
    expect(sent(initSocketIO)).toHaveLength(2);
    expect(companyIdSelector(state())).toBe(1);
    expect(logEvent).toHaveBeenCalledWith('Reconnection');
  });

  it('ends on the sign-in page when the session is invalid', async () => {
    const { store, launch, sent, session, loggedIn } = start();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    platform.control.revokeTokens();
    await launch();
    expect(session().accessToken).toBeNull();
    expect(sent(clearCustomizations)).toHaveLength(1);
    expect(sent(refreshPushToken)).toEqual([]);
  });

  it('opens the app while the server does not respond, and finishes once it does', async () => {
    const { store, run, sent, flag, loggedIn } = start();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    let respond: (infos: null) => void = () => {};
    const send = jest.spyOn(ApiClient, 'sendWithoutToken');
    send.mockReturnValueOnce(new Promise(resolve => (respond = resolve)));
    await run(dispatchLoginSaga).result;
    send.mockRestore();
    expect(flag('APP_DISPATCH_LOADING')).toBe(false);
    expect(sent(initSocketIO)).toHaveLength(1);
    respond(null);
    await until(() => sent(initSocketIO).length === 2);
  });

  it('shows the signed-in screens while offline', async () => {
    const warn = jest.spyOn(console, 'warn').mockImplementation();
    const { store, launch, sent, state, session, loggedIn } = start();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    isConnected.mockResolvedValue(false);
    platform.control.disturb({ path: '/', drop: true, times: 20 });
    await launch();
    expect(session().accessToken).not.toBeNull();
    expect(state()).toMatchObject({ connection: { isConnected: false }, offlineQueue: { isOnline: false } });
    expect(sent(refreshPushToken)).toEqual([]);
    expect(warn).toHaveBeenCalledWith('Failed to dispatch login', 'Could not get company infos');
    warn.mockRestore();
  });
});

describe('a one-time token', () => {
  it('signs a learner of the second server in', async () => {
    const { perform, session } = start();
    await perform(loginByToken('scan-twofactor'), 'DYNAMIC_LINK_SERVICE_LOADING');
    expect(session()).toMatchObject({ subdomain: 'mellby', server: 'ovh' });
  });

  it.each([
    ['scan-blocked', ['scan-blocked']],
    ['un/known?', ['un%2Fknown%3F', 'un%2Fknown%3F']],
    ['', []],
  ])('"%s" signs nobody in', async (token, lookedUp) => {
    const { perform, session } = start();
    await perform(loginByToken(token), 'DYNAMIC_LINK_SERVICE_LOADING');
    expect(session().accessToken).toBeNull();
    const lookUps = platform.control.requests('/mobiles/getQrCodeUserInfos/');
    expect(lookUps.map(({ path }) => path.split('/').at(-1))).toEqual(lookedUp);
  });
});

describe('the checks after signing in', () => {
  const navigate = jest.spyOn(NavigationService, 'navigate').mockImplementation();
  beforeEach(() => navigate.mockClear());

  it('run again when another learner signs in meanwhile', async () => {
    const { store, flag } = start();
    const [first, second] = [await getLogin(), await getLogin('expired.password')];
    store.dispatch(handleLoginState(first));
    store.dispatch(runChecksOnLogin());
    store.dispatch(handleLoginState(second));
    await until(() => navigate.mock.calls.length > 0 && !flag('CHECK_NEXT_SCREENS_LOADING'));
    expect(navigate.mock.lastCall?.[0]).toBe('PasswordChange');
  });

  it('go through the password change and the terms of use', async () => {
    const { store, perform, loggedIn } = start();
    store.dispatch(handleLoginState(await getLogin('expired.password')));
    await loggedIn();
    await perform(runChecksOnLogin(), 'CHECK_NEXT_SCREENS_LOADING');
    const terms = { name: 'TermsOfUse', params: {} } as const;
    const toPasswordChange = ['PasswordChange', { passwordExpired: true, nextScreens: [terms] }, true];
    expect(navigate.mock.calls).toEqual([toPasswordChange]);

    await perform(changePassword(PASSWORD, true, [terms]), FLAGS.CHANGE_PASSWORD_LOADING);
    expect(showError).toHaveBeenLastCalledWith(i18n.t('password_error_messages.same_password'));
    expect(navigate).toHaveBeenCalledTimes(1);
    await perform(changePassword('Black&White=2026', true, [terms]), FLAGS.CHANGE_PASSWORD_LOADING);
    expect(navigate).toHaveBeenLastCalledWith('TermsOfUse', { nextScreens: [] }, true);

    await perform(acceptTermsOfUse([]), FLAGS.ACCEPT_TERMS_OF_USE_LOADING);
    expect(showError).toHaveBeenCalledTimes(1);
    expect(navigate).toHaveBeenCalledTimes(2);
  });
});

describe('signing up', () => {
  const form = {
    email: 'new+one@tindral.example',
    password: 'Welcome-2026!',
    confirmpassword: 'Welcome-2026!',
    firstname: 'New',
    lastname: 'One',
    language: 1,
  };
  const signUp = async (email = form.email) => {
    const running = start();
    AuthSession.subdomain = 'tindral';
    AuthSession.partnerId = 12;
    running.store.dispatch(storeCompanyInfos(null, { companyId: 1 }, null, null, null, null));
    await running.perform(registerUser({ ...form, email }), FLAGS.REGISTER_USER_LOADING);
    return running.session().currentScreen;
  };

  it('ends by asking to confirm the email address', async () => {
    expect(await signUp()).toBe(AUTH_SCREENS.CONFIRM_EMAIL_STATE);
    expect(platform.control.mails()).toMatchObject([{ to: form.email }]);
    expect(logEvent).toHaveBeenCalledWith('SignUp', { status: 'success' });
  });

  it('says that the user exists only when the server does', async () => {
    await signUp();
    expect(await signUp()).toBeNull();
    expect(showError).toHaveBeenLastCalledWith(i18n.t('register_form.user_already_exists'));
    platform.control.disturb({ path: '/users/isUniqueUser', drop: true });
    await signUp('other@tindral.example');
    expect(showError).toHaveBeenLastCalledWith(i18n.t('something_went_wrong'));
    platform.control.disturb({ path: '/users/isUniqueUser', reply: json('{"error":"busy"}', 503) });
    await signUp('other@tindral.example');
    expect(showError).toHaveBeenLastCalledWith(i18n.t('something_went_wrong'));
  });
});
