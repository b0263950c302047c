import { mkdir } from '@dr.pogodin/react-native-fs';

import { ApiClient } from '#/core/api/ApiClient';
import { companyIdSelector } from '#/core/company/companySettingsSelectors';
import { storeLocale } from '#/core/i18n/localeStore';
import { userFirstnameSelector } from '#/core/profile/profileSelectors';
import { handleLoginState, runChecksOnLogin } from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { storeConnectionState } from '#/core/store/connection';
import { goOnline } from '#/core/store/offlineQueue';
import { storeRestored } from '#/core/store/persistence';
import { clearCustomizations } from '#/kit/theme/customization';
import { subscribeToNewMessages } from '#/modules/coach';
import { initSocketIO } from '#/modules/community';
import { refreshPushToken } from '#/modules/push';
import { files } from '#/platform/files';
import { updates } from '#/platform/updates';
import * as entryRoute from '#/root/navigation/entryRoute';
import { resumeSession } from '#/root/sagas/resumeSession';
import { dispatchLoginSaga } from '#/root/sagas/startUp';

import { startTestSandbox } from '../../../tests/unit/sandbox';
import { getLogin, initialUrl, isConnected, json, logEvent, startSession } from '../../../tests/unit/session';
import { until } from '../../../tests/unit/until';

jest.mock('#/kit/theme/fonts', () => ({ loadFont: async () => {} }));

const sandbox = startTestSandbox();

describe('startup', () => {
  it('fetches a missing profile, and stays signed in if that fails', async () => {
    const warn = jest.spyOn(console, 'warn').mockImplementation();
    const { store, launch, state, session, loggedIn } = startSession();
    const { profile } = state();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    store.dispatch(storeRestored({ profile }));
    sandbox.control.disturb({ path: '/mobiles/getUserProfile', reply: json('{}', 500) });
    await launch();
    expect(session().accessToken).not.toBeNull();
    await launch();
    expect(userFirstnameSelector(state())).toBe('Maya');
    warn.mockRestore();
  });

  it('ends on the sign-in page without a session', async () => {
    const { launch, session } = startSession();
    await launch();
    expect(session().accessToken).toBeNull();
  });

  it('excludes the downloads of earlier versions from the iCloud backup', async () => {
    jest.mocked(mkdir).mockClear();
    await startSession().launch();
    const names = jest.mocked(mkdir).mock.calls.map(([uri]) => uri.replace(files.documentDirectory, ''));
    expect(names).toEqual(['images', 'videos', 'documents', 'scorm']);
  });

  it('signs in once with the launch link', async () => {
    const link = encodeURIComponent('https://tindral.example.com/mobileauth?token=link-learner');
    initialUrl.mockResolvedValue(`orvanta://open?link=${link}`);
    const { launch, state, session } = startSession();
    await launch();
    expect(session()).toMatchObject({ accessToken: expect.any(String), subdomain: 'tindral', server: 'aws' });
    expect(userFirstnameSelector(state())).toBe('Maya');
    expect(logEvent).toHaveBeenCalledWith('Login', { method: 'deeplink' });

    const again = startSession();
    await again.launch();
    expect(again.session().accessToken).toBeNull();
  });

  it('keeps the link until after the restart for a change of writing direction', async () => {
    const link = encodeURIComponent('https://tindral.example.com/mobileauth?token=link-learner');
    initialUrl.mockResolvedValue(`orvanta://open?link=${link}`);
    const restart = jest.spyOn(updates, 'restart').mockResolvedValue();
    const { store, run } = startSession();
    store.dispatch(storeLocale('ar-SA'));
    const { cancel } = run(dispatchLoginSaga);
    await until(() => restart.mock.calls.length > 0);
    await new Promise(resolve => setTimeout(resolve, 50));
    expect(sandbox.control.requests()).toEqual([]);
    cancel();
  });

  it('resumes the session and refreshes its expired tokens', async () => {
    const { store, launch, sent, state, session, loggedIn } = startSession();
    const login = await getLogin();
    store.dispatch(handleLoginState(login));
    await loggedIn();
    sandbox.control.expireTokens();
    AuthSession.subdomain = null;
    await launch();
    expect(session().accessToken).not.toBe(login.accessToken);
    expect(sent(refreshPushToken)).toHaveLength(1);
    expect(sent(initSocketIO)).toHaveLength(2);
    expect(companyIdSelector(state())).toBe(1);
    expect(logEvent).toHaveBeenCalledWith('Reconnection');
  });

  it('waits for nothing but the server when signed in', async () => {
    const { store, run, loggedIn } = startSession();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    // A fixed wait would never end.
    const timers = jest.spyOn(globalThis, 'setTimeout').mockReturnValue({} as never);
    await run(dispatchLoginSaga).result;
    timers.mockRestore();
  });

  it('ends on the sign-in page when the session is invalid', async () => {
    const { store, launch, sent, session, loggedIn } = startSession();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    sandbox.control.revokeTokens();
    await launch();
    expect(session().accessToken).toBeNull();
    expect(sent(clearCustomizations)).toHaveLength(1);
    expect(sent(refreshPushToken)).toEqual([]);
  });

  it('opens the app while the server does not respond, and finishes once it does', async () => {
    const { store, run, sent, flag, loggedIn } = startSession();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    let respond: (infos: null) => void = () => {};
    const send = jest.spyOn(ApiClient, 'sendWithoutToken');
    send.mockReturnValueOnce(new Promise(resolve => (respond = resolve)));
    await run(dispatchLoginSaga).result;
    send.mockRestore();
    expect(flag('APP_DISPATCH_LOADING')).toBe(false);
    expect(sent(initSocketIO)).toHaveLength(1);

    const enter = jest.spyOn(entryRoute, 'showEntryRoute').mockImplementation();
    const release = sandbox.control.hold({ path: '/mobiles/runChecksOnLogin' });
    store.dispatch(runChecksOnLogin());
    await until(() => enter.mock.calls.length > 0, 5000);
    enter.mockRestore();
    release();
    respond(null);
    await until(() => sent(initSocketIO).length === 2);
  });

  it('waits for the checks of a server that is slow, but responds', async () => {
    const { store, run, loggedIn } = startSession();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    const silence = new Promise<never>(() => {});
    const mocks = [
      jest.spyOn(ApiClient, 'sendWithoutToken').mockResolvedValueOnce({ code: 201 }).mockReturnValue(silence),
      jest.spyOn(ApiClient, 'sendWithToken').mockReturnValue(silence),
    ];
    const enter = jest.spyOn(entryRoute, 'showEntryRoute').mockImplementation();
    jest.useFakeTimers();
    const { result } = run(resumeSession);
    await jest.advanceTimersByTimeAsync(5000);
    await result;
    store.dispatch(runChecksOnLogin());
    await jest.advanceTimersByTimeAsync(9000);
    expect(enter).not.toHaveBeenCalled();
    jest.useRealTimers();
    for (const mock of [...mocks, enter]) mock.mockRestore();
  });

  it('shows the signed-in screens while offline, and connects once it is online', async () => {
    const warn = jest.spyOn(console, 'warn').mockImplementation();
    const { store, launch, sent, state, session, loggedIn } = startSession();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    isConnected.mockResolvedValue(false);
    const send = jest.spyOn(ApiClient, 'sendWithoutToken').mockRejectedValue(new Error('No network'));
    await launch();
    send.mockRestore();
    expect(session().accessToken).not.toBeNull();
    expect(state()).toMatchObject({ connection: { isConnected: false }, offlineQueue: { isOnline: false } });
    expect(sent(refreshPushToken)).toEqual([]);
    expect(warn).toHaveBeenCalledWith('Failed to dispatch login', 'Could not get company infos');
    warn.mockRestore();

    store.dispatch(storeConnectionState(true));
    store.dispatch(goOnline());
    await until(() => sent(initSocketIO).length === 2);
    expect(sent(subscribeToNewMessages)).toHaveLength(2);
    expect(sent(refreshPushToken)).toHaveLength(1);
  });
});
