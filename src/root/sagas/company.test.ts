import { ApiClient } from '#/core/api/ApiClient';
import { storeCompanyInfos } from '#/core/company/companyInfos';
import { i18n } from '#/core/i18n/i18n';
import * as currentRoute from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { ToastService } from '#/core/services/ToastService';
import { handleLoginState, registerUser, validateSubdomain } from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { AUTH_SCREENS, FLAGS } from '#/core/session/constants';
import { storeConnectionState } from '#/core/store/connection';

import { startTestSandbox } from '../../../tests/unit/sandbox';
import { getLogin, json, logEvent, showError, startSession } from '../../../tests/unit/session';

jest.mock('#/kit/theme/fonts', () => ({ loadFont: async () => {} }));

const sandbox = startTestSandbox();

describe('company lookup', () => {
  const ask = async (text: string) => {
    const running = startSession();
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
    expect(sandbox.control.requests('/mobiles/getCompanyAuthInfos/')).toHaveLength(requests);
  });

  it.each([
    ['https://campus.example/login?next=/home#top', 'campus.example'],
    [' HTTP://me:secret@Campus.example:8443\n', 'Campus.example'],
    ['https://campus.example?next=https://other.example', 'campus.example'],
    ['https://', 'https://'],
    [' Campus.example/login ', ' Campus.example/login '],
  ])('looks up %j as %j', async (text, sent) => {
    await ask(text);
    const [request] = sandbox.control.requests('/mobiles/getCompanyAuthInfos/');
    expect(request?.path.split(/[/?]/)[3]).toBe(encodeURIComponent(sent));
  });

  it('reads sign-in methods that come as an object', async () => {
    const reply = json('{"code":200,"subdomain":"tindral","message":{"1":"normal","3":"sso"}}');
    sandbox.control.disturb({ path: '/mobiles/getCompanyAuthInfos', reply });
    expect(await ask('tindral')).toEqual({ screen: AUTH_SCREENS.AUTH_STATE, error: '' });
  });

  it('distinguishes an unknown company from a network failure', async () => {
    expect(await ask('who/is?this')).toEqual({ screen: null, error: i18n.t('company_not_found') });
    expect(sandbox.control.requests('/mobiles/getCompanyAuthInfos/who%2Fis%3Fthis')).toHaveLength(2);
    sandbox.control.disturb({ path: '/mobiles', drop: true, times: 2 });
    expect(await ask('tindral')).toEqual({ screen: null, error: i18n.t('something_went_wrong') });
  });

  it('ignores a late response once a link has signed the learner in elsewhere', async () => {
    const { store, state, loggedIn } = startSession();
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
    const { store, perform, flag } = startSession();
    store.dispatch(storeConnectionState(false));
    await perform(validateSubdomain('tindral'), FLAGS.VALIDATE_SUBDOMAIN_LOADING);
    expect(flag(FLAGS.VALIDATE_SUBDOMAIN_ERROR)).toBe(i18n.t('something_went_wrong'));
    expect(sandbox.control.requests()).toEqual([]);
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
    const running = startSession();
    AuthSession.subdomain = 'tindral';
    AuthSession.partnerId = 12;
    running.store.dispatch(storeCompanyInfos(null, { companyId: 1 }, null, null, null, null));
    await running.perform(registerUser({ ...form, email }), FLAGS.REGISTER_USER_LOADING);
    return running.session().currentScreen;
  };

  it('ends by asking to confirm the email address', async () => {
    expect(await signUp()).toBe(AUTH_SCREENS.CONFIRM_EMAIL_STATE);
    expect(sandbox.control.mails()).toMatchObject([{ to: form.email }]);
    expect(logEvent).toHaveBeenCalledWith('SignUp', { status: 'success' });
  });

  it('stays with its company and leaves the next screen alone if the learner goes back', async () => {
    const isFormShown = jest.fn(() => true);
    jest.spyOn(currentRoute, 'rememberRoute').mockReturnValueOnce(isFormShown);
    const goBack = jest.spyOn(NavigationService, 'goBack').mockClear();
    const show = jest.spyOn(ToastService, 'show');
    const screen = signUp();
    isFormShown.mockReturnValue(false);
    Object.assign(AuthSession, { subdomain: 'mellby', server: 'ovh' });

    expect(await screen).toBeNull();
    expect(sandbox.control.mails()).toMatchObject([{ to: form.email }]);
    expect(goBack).not.toHaveBeenCalled();
    expect(show).toHaveBeenCalledWith(i18n.t('register_form.sign_up_message'), 'success');
  });

  it('reports an existing user only when the server says so', async () => {
    await signUp();
    expect(await signUp()).toBeNull();
    expect(showError).toHaveBeenLastCalledWith(i18n.t('register_form.user_already_exists'));
    sandbox.control.disturb({ path: '/users/isUniqueUser', drop: true });
    await signUp('other@tindral.example');
    expect(showError).toHaveBeenLastCalledWith(i18n.t('something_went_wrong'));
    sandbox.control.disturb({ path: '/users/isUniqueUser', reply: json('{"error":"busy"}', 503) });
    await signUp('other@tindral.example');
    expect(showError).toHaveBeenLastCalledWith(i18n.t('something_went_wrong'));
  });
});
