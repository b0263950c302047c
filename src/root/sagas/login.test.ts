/*
 * Runs the sagas for signing in, signing out and the checks that follow against a sandbox server.
 * Each test starts its own session and dispatches actions; because a dispatch returns before the
 * sagas finish, it then waits for a flag, a request or an action that was sent. The sandbox can
 * hold back, drop or replace the response for a path, which is how the tests produce lost answers
 * and races between two learners in a fixed order.
 */
import { Paths } from 'expo-file-system';

import { ApiClient } from '#/core/api/ApiClient';
import { companyIdSelector } from '#/core/company/companySettingsSelectors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { userFirstnameSelector } from '#/core/profile/profileSelectors';
import { CookieService } from '#/core/services/CookieService';
import {
  acceptTermsOfUse,
  changePassword,
  clearStore,
  handleLoginState,
  loginByToken,
  logOut,
  runChecksOnLogin,
  validateSubdomain,
} from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { FLAGS } from '#/core/session/constants';
import { goOnline } from '#/core/store/offlineQueue';
import { subscribeToNewMessages } from '#/modules/coach';
import { initSocketIO } from '#/modules/community';
import { sendPushToken } from '#/modules/push';
import { files } from '#/platform/files';
import * as entryRoute from '#/root/navigation/entryRoute';

import { Reply } from '../../../sandbox/http/reply';
import { PASSWORD, startTestSandbox } from '../../../tests/unit/sandbox';
import { getLogin, logEvent, showError, startSession } from '../../../tests/unit/session';
import { until } from '../../../tests/unit/until';

// The font is ready at once, so preparing a company's look doesn't wait for its time limit of 3
// seconds.
jest.mock('#/kit/theme/fonts', () => ({ loadFont: async () => {} }));

const sandbox = startTestSandbox();

describe('signing in and out', () => {
  it("creates a session from the tokens, on the company's server", async () => {
    const { store, sent, state, session, flag, loggedIn } = startSession();
    // The arguments are the learner, the company's subdomain and the server; the last two are
    // expected in the session below. Tests that don't depend on them use the defaults.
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

  it("keeps the company's tabs if requesting its theme again fails", async () => {
    const { store, state, perform, loggedIn } = startSession();
    // Looking up the company on the sign-in page stores its theme. Only the request made while
    // signing in is dropped, and loadCompanyAuthInfos leaves the stored theme alone when its
    // request fails.
    await perform(validateSubdomain('mellby'), FLAGS.VALIDATE_SUBDOMAIN_LOADING);
    sandbox.control.disturb({ path: '/mobiles/getCompanyAuthInfos', drop: true });
    store.dispatch(handleLoginState(await getLogin('twofactor', 'mellby', 'ovh')));
    await loggedIn();
    expect(state().customization.sprintActivated).toBe(false);
  });

  it.each([false, true])(
    'runs the checks and connects the coach with late settings (dropped: %s)',
    async drop => {
      const { store, sent, loggedIn } = startSession();
      const login = await getLogin();
      // The response waits until release is called. With drop, the request then fails instead, so
      // the same steps cover settings that are late and settings that never arrive.
      const release = sandbox.control.hold({ path: '/companies/getCompanyInfos', drop });
      store.dispatch(handleLoginState(login));
      store.dispatch(runChecksOnLogin());
      // Releasing before the checks have reached the server could let the settings arrive first,
      // and the test would no longer cover late ones.
      await until(() => sandbox.control.requests('/mobiles/runChecksOnLogin').length === 1);
      release();
      await loggedIn();
      expect(sent(subscribeToNewMessages)).toHaveLength(1);
    },
  );

  it('finishes while the theme request gets no response, and opens the socket after a late one', async () => {
    const { store, sent, flag, loggedIn } = startSession();
    const login = await getLogin();
    const release = sandbox.control.hold({ path: '/mobiles/getCompanyAuthInfos' });
    // Has to precede the dispatch, so that the time limits of the sign-in are set on the fake
    // clock. With advanceTimers the clock also moves along with real time, which lets the sandbox
    // go on answering.
    jest.useFakeTimers({ advanceTimers: true });
    store.dispatch(handleLoginState(login));
    await jest.advanceTimersByTimeAsync(5000);
    jest.useRealTimers();
    await until(() => !flag('SIGN_IN_LOADING'));
    // The sign-in has finished without the theme, but the socket is still waiting for it.
    expect(sent(initSocketIO)).toEqual([]);
    release();
    await loggedIn();
  });

  it('asks again for a theme that failed after a link, which has no sign-in page to take it from', async () => {
    const { store, state, loggedIn } = startSession();
    sandbox.control.disturb({ path: '/mobiles/getCompanyAuthInfos', drop: true });
    store.dispatch(loginByToken('scan-twofactor'));
    await loggedIn();
    // Going online again is what triggers the second request. This one gets through, and the theme
    // it brings turns sprintActivated off.
    store.dispatch(goOnline());
    await until(() => !state().customization.sprintActivated);
  });

  it("clears all learner data, even if a directory can't be removed", async () => {
    const { store, state, session, loggedIn, loggedOut } = startSession();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    // Only the first removal fails; later calls reach the real method. The full list of paths
    // below shows that the sign-out carries on after the failure.
    const remove = jest.spyOn(files, 'remove').mockRejectedValueOnce(new Error('In use'));
    const clearCookies = jest.spyOn(CookieService, 'clearCookies');
    const warn = jest.spyOn(console, 'warn').mockImplementation();
    store.dispatch(logOut());
    await loggedOut();
    // Folders in the document directory are compared by their relative names. The last three lie
    // in the cache, so the replacement doesn't touch them and their full paths are expected.
    expect(remove.mock.calls.map(([uri]) => uri.replace(files.documentDirectory, ''))).toEqual([
      'images',
      'videos',
      'documents',
      'scorm',
      ...['ImagePicker', 'DocumentPicker', 'Camera'].map(folder => Paths.join(Paths.cache, folder)),
    ]);
    expect(warn).toHaveBeenCalledTimes(1);
    // The app may be closed while it removes the files.
    const [firstClear, lastClear] = clearCookies.mock.invocationCallOrder;
    // Jest numbers the calls of all mocks in one sequence, so the order of two different mocks can
    // be compared. Cookies have to be cleared once before the first removal and once after the
    // last.
    expect(firstClear).toBeLessThan(Math.min(...remove.mock.invocationCallOrder));
    expect(lastClear).toBeGreaterThan(Math.max(...remove.mock.invocationCallOrder));
    expect(session()).toMatchObject({ accessToken: null, refreshToken: null, subdomain: null });
    expect(userFirstnameSelector(state())).toBe('');
    // AuthSession is an object outside the store, so clearing the store alone wouldn't reset it.
    expect(AuthSession).toMatchObject({ subdomain: null, server: null, allowed_auths: [] });
    remove.mockRestore();
    warn.mockRestore();
  });

  it('removes the files that an interrupted sign-out left', async () => {
    const { store, loggedIn } = startSession();
    // Stands for a folder left behind by a sign-out that didn't finish. Signing in has to remove
    // it before the new learner can find it.
    await files.makeDirectory(`${files.documentDirectory}documents`);
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    expect(await files.exists(`${files.documentDirectory}documents`)).toBe(false);
  });

  it('signs out again when the profile cannot be fetched, even from the sign-in page', async () => {
    const { store, sent, session, loggedOut } = startSession();
    const currentScreen = jest.spyOn(NavigationService, 'getCurrentScreen').mockReturnValue('Login');
    store.dispatch(logOut());
    // On the sign-in page, a sign-out that the learner asks for is ignored. The one caused by the
    // failed profile request below must go through although the current screen is still reported
    // as Login.
    expect(sent(clearStore)).toEqual([]);
    const login = await getLogin();
    sandbox.control.disturb({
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
    const { store, sent, session, loggedOut } = startSession();
    const login = await getLogin();
    // The tokens are issued first and revoked afterwards, so the sign-in starts with tokens that
    // look normal and fails at its first use of them.
    sandbox.control.revokeTokens();
    store.dispatch(handleLoginState(login));
    await loggedOut();
    // The message can appear after the sign-out has ended, so it needs a wait of its own.
    await until(() => showError.mock.calls.length > 0);
    expect(session().accessToken).toBeNull();
    expect(sent(initSocketIO)).toEqual([]);
  });

  it("doesn't sign out the next learner when the previous sign-in fails late", async () => {
    const { store, sent, session } = startSession();
    const first = await getLogin();
    const second = await getLogin('jonas');
    const release = sandbox.control.hold({ path: '/mobiles/getUserProfile', drop: true });
    store.dispatch(handleLoginState(first));
    // Makes sure that the held request belongs to the first learner before the second signs in.
    await until(() => sandbox.control.requests('/mobiles/getUserProfile').length === 1);
    store.dispatch(handleLoginState(second));
    await until(() => sent(initSocketIO).length === 1);
    release();
    // No event marks that nothing happened. The pause gives the failed sign-in time to sign out
    // the wrong learner, which the next line would then detect.
    await new Promise(resolve => setTimeout(resolve, 150));
    expect(sent(logOut)).toEqual([]);
    expect(session().accessToken).toBe(second.accessToken);
  });

  it("keeps the next learner's company when the previous one's response arrives late", async () => {
    const { store, state, sent } = startSession();
    const first = await getLogin();
    const second = await getLogin('twofactor', 'mellby', 'ovh');
    // The company is part of the path, so the request of the second learner, whose company is
    // mellby, isn't held.
    const path = '/mobiles/getCompanyAuthInfos/tindral';
    const release = sandbox.control.hold({ path });
    store.dispatch(handleLoginState(first));
    await until(() => sandbox.control.requests(path).length === 1);
    store.dispatch(handleLoginState(second));
    await until(() => sent(initSocketIO).length === 1);
    // The first learner's theme arrives when the session is no longer theirs. loadCompanyAuthInfos
    // has to discard it, both for the store and for AuthSession.
    release();
    await new Promise(resolve => setTimeout(resolve, 150));
    expect(state().customization.customTitle).toBe('Mellby Academy');
    expect(AuthSession.subdomain).toBe('mellby');
  });
});

describe('a one-time token', () => {
  it('signs a learner of the second server in', async () => {
    const { perform, session } = startSession();
    await perform(loginByToken('scan-twofactor'), 'DYNAMIC_LINK_SERVICE_LOADING');
    // The token is the only input, so the company and the server have to come from looking it up.
    expect(session()).toMatchObject({ subdomain: 'mellby', server: 'ovh' });
  });

  it.each([
    ['scan-blocked', ['scan-blocked']],
    ['un/known?', ['un%2Fknown%3F', 'un%2Fknown%3F']],
    ['', []],
  ])('"%s" signs nobody in', async (token, lookedUp) => {
    const { perform, session } = startSession();
    await perform(loginByToken(token), 'DYNAMIC_LINK_SERVICE_LOADING');
    expect(session().accessToken).toBeNull();
    const lookUps = sandbox.control.requests('/mobiles/getQrCodeUserInfos/');
    // Encoding turns "/" into "%2F", so splitting at slashes leaves the whole token as the last
    // part. The unknown token is looked up twice, the blocked one once.
    expect(lookUps.map(({ path }) => path.split('/').at(-1))).toEqual(lookedUp);
  });
});

describe('the checks after signing in', () => {
  // One spy serves all tests of this group and replaces real navigation. Its calls are cleared
  // before each test because the tests below count them.
  const navigate = jest.spyOn(NavigationService, 'navigate').mockImplementation();
  beforeEach(() => navigate.mockClear());

  it("open the first screen in the learner's language", async () => {
    const { store } = startSession();
    const locales: string[] = [];
    const enter = jest.spyOn(entryRoute, 'showEntryRoute');
    // Records the language at the moment the first screen opens. Reading it after the test's wait
    // wouldn't show whether it was set in time.
    enter.mockImplementation(() => void locales.push(i18n.locale));
    store.dispatch(handleLoginState(await getLogin('jonas')));
    // Dispatched without waiting for the sign-in, so the checks have to wait for the learner's
    // language themselves.
    store.dispatch(runChecksOnLogin());
    await until(() => locales.length > 0);
    enter.mockRestore();
    expect(locales).toEqual(['de-DE']);
  });

  it('let the learner in while the server is silent, and still follow its late response', async () => {
    const { store, loggedIn } = startSession();
    store.dispatch(handleLoginState(await getLogin()));
    await loggedIn();
    const enter = jest.spyOn(entryRoute, 'showEntryRoute').mockImplementation();
    let respond: (answer: { response: object; code: number }) => void = () => {};
    const send = jest.spyOn(ApiClient, 'sendWithToken');
    // Only the next request gets this promise, which stays open until respond is called. It is set
    // up after loggedIn, so the requests of the sign-in itself aren't caught.
    send.mockReturnValueOnce(new Promise(resolve => (respond = resolve)));
    jest.useFakeTimers();
    store.dispatch(runChecksOnLogin());
    await jest.advanceTimersByTimeAsync(9000);
    expect(enter).not.toHaveBeenCalled();
    // Together with the 9000 ms above this makes 10,000, the point at which the learner is let in
    // without an answer.
    await jest.advanceTimersByTimeAsync(1000);
    jest.useRealTimers();
    expect(enter).toHaveBeenCalledTimes(1);
    for (const spy of [enter, send]) spy.mockRestore();

    // The promise was handed out before the spy was restored, so it can still be resolved. The
    // terms have to open although the learner is already inside.
    respond({ response: { shouldAcceptTerms: true }, code: 200 });
    await until(() => navigate.mock.lastCall?.[0] === 'TermsOfUse');
  });

  it('run again when another learner signs in meanwhile', async () => {
    const { store, flag } = startSession();
    // Both logins are fetched beforehand, so the three dispatches below follow each other without
    // a pause and the second learner arrives while the first one's checks are running.
    const [first, second] = [await getLogin(), await getLogin('expired.password')];
    store.dispatch(handleLoginState(first));
    store.dispatch(runChecksOnLogin());
    store.dispatch(handleLoginState(second));
    await until(() => navigate.mock.calls.length > 0 && !flag('CHECK_NEXT_SCREENS_LOADING'));
    // Only the second learner has an expired password, so this screen shows that the checks were
    // repeated for the new session.
    expect(navigate.mock.lastCall?.[0]).toBe('PasswordChange');
  });

  it('say which rule a refused password breaks, and nothing about one whose response was lost', async () => {
    const { store, perform, loggedIn } = startSession();
    store.dispatch(handleLoginState(await getLogin('new.password')));
    await loggedIn();
    sandbox.control.learner('new.password').formerPasswords = ['Welcome-2025'];
    // Returns the latest error shown, once the loading flag says that the attempt has ended.
    const change = async (password: string) => {
      await perform(changePassword(password, false, []), FLAGS.CHANGE_PASSWORD_LOADING);
      return showError.mock.lastCall?.[0];
    };
    expect(await change('password1')).toBe(i18n.t('password_error_messages.password_dictionary'));
    expect(await change('Tent-1111')).toBe(i18n.t('password_error_messages.repeated_char', { nb: 3 }));
    expect(await change('Welcome-2025')).toBe(
      i18n.t('password_error_messages.password_already_used', { nb: 5 }),
    );
    // The same password as in the first attempt, but now the look-up of banned passwords gets no
    // response. The learner must see the general message and not a rule that nobody has checked.
    sandbox.control.disturb({ path: '/users/isBannedPassword', drop: true });
    expect(await change('password1')).toBe(i18n.t('something_went_wrong'));
    // With isProcessed, the server carries out the change and only its response is lost. The app
    // reports an error although the sandbox already has the new password.
    sandbox.control.disturb({ path: '/users/ChoosePassword', drop: true, isProcessed: true });
    expect(await change('Tent-pegs-1')).toBe(i18n.t('something_went_wrong'));
    expect(sandbox.control.learner('new.password').password).toBe('Tent-pegs-1');
    expect(navigate).not.toHaveBeenCalled();

    // It was accepted, so the next try goes on.
    const terms = { name: 'TermsOfUse', params: {} } as const;
    // The password is by now the current one, yet repeating it must count as success; otherwise
    // the learner would be stuck on this screen.
    await perform(changePassword('Tent-pegs-1', false, [terms]), FLAGS.CHANGE_PASSWORD_LOADING);
    expect(navigate).toHaveBeenCalledWith('TermsOfUse', { nextScreens: [] }, true);
  });

  it('go through the password change and the terms of use', async () => {
    const { store, perform, loggedIn } = startSession();
    store.dispatch(handleLoginState(await getLogin('expired.password')));
    await loggedIn();
    await perform(runChecksOnLogin(), 'CHECK_NEXT_SCREENS_LOADING');
    const terms = { name: 'TermsOfUse', params: {} } as const;
    // The expired password comes first, and the terms wait in nextScreens until it has been
    // changed.
    const toPasswordChange = ['PasswordChange', { passwordExpired: true, nextScreens: [terms] }, true];
    expect(navigate.mock.calls).toEqual([toPasswordChange]);

    // PASSWORD is the learner's current password, so it is refused and the screen stays: navigate
    // has still been called once.
    await perform(changePassword(PASSWORD, true, [terms]), FLAGS.CHANGE_PASSWORD_LOADING);
    expect(showError).toHaveBeenLastCalledWith(i18n.t('password_error_messages.same_password'));
    expect(navigate).toHaveBeenCalledTimes(1);
    await perform(changePassword('Black&White=2026', true, [terms]), FLAGS.CHANGE_PASSWORD_LOADING);
    // The first waiting screen is opened and taken off the list, so [terms] becomes an empty list
    // for the screen after it.
    expect(navigate).toHaveBeenLastCalledWith('TermsOfUse', { nextScreens: [] }, true);

    await perform(acceptTermsOfUse([]), FLAGS.ACCEPT_TERMS_OF_USE_LOADING);
    // The one error is the refused password from above. With no screens left, accepting the terms
    // adds neither an error nor a third call of navigate.
    expect(showError).toHaveBeenCalledTimes(1);
    expect(navigate).toHaveBeenCalledTimes(2);
  });
});
