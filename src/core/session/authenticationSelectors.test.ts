import { storeCompanyInfos, type CompanySettings } from '#/core/company/companyInfos';
import { companyIdSelector, formatSetting } from '#/core/company/companySettingsSelectors';
import { appCustomization } from '#/core/config/appCustomization';
import { i18n } from '#/core/i18n/i18n';
import {
  clearStore,
  setCurrentScreen,
  storeServer,
  storeSubdomain,
  storeTokens,
} from '#/core/session/authActions';
import { INITIAL_STATE } from '#/core/session/authenticationReducer';
import {
  companyAddressSelector,
  currentScreenSelector,
  passwordMinLengthSelector,
  passwordTypeSelector,
  previousScreenSelector,
  serverSelector,
  showBackButtonSelector,
  termsOfUseSelector,
} from '#/core/session/authenticationSelectors';
import { AuthSession } from '#/core/session/AuthSession';
import type { AuthScreen } from '#/core/session/constants';
import { keepUnsentWork } from '#/core/store/offlineQueue';
import type { RootState } from '#/core/store/state';
import { rootReducer } from '#/root/store/rootReducer';

const stateAfter = (...actions: Parameters<typeof rootReducer>[1][]) =>
  actions.reduce<RootState>(rootReducer, rootReducer(undefined, { type: 'start' }));

const withSettings = (settings: CompanySettings) =>
  stateAfter(storeCompanyInfos(null, { companyId: '42' }, null, null, settings, null));

afterEach(() => jest.restoreAllMocks());

it.each<[screen: AuthScreen, methods: string[], previous: AuthScreen | undefined]>([
  [3, ['normal'], 1],
  [3, ['normal', 'sso'], 2],
  [6, ['normal'], 3],
  [5, ['normal'], 1],
  [1, ['normal'], undefined],
])('goes back from sign-in screen %d of a company with %j to %s', (screen, methods, previous) => {
  AuthSession.allowed_auths = methods;
  const state = stateAfter(setCurrentScreen(screen));
  expect(previousScreenSelector(state)).toBe(previous);
  expect(showBackButtonSelector(state)).toBe(screen !== 1 && screen !== 5);
});

it('starts with the method chooser in a white-label build', () => {
  jest.replaceProperty(appCustomization.app, 'whiteLabel', true);
  AuthSession.allowed_auths = ['normal'];
  expect(currentScreenSelector(stateAfter())).toBe(2);
  expect(previousScreenSelector(stateAfter())).toBeUndefined();
  expect(previousScreenSelector(stateAfter(setCurrentScreen(3)))).toBe(2);
});

it('keeps only the sign-in screen when the store is cleared', () => {
  const state = stateAfter(
    storeTokens({ accessToken: 'a', refreshToken: 'b' }),
    storeServer('ovh'),
    setCurrentScreen(3),
  );
  expect(serverSelector(state)).toBe('ovh');
  const cleared = rootReducer(state, clearStore());
  expect(cleared.authentication).toMatchObject({ accessToken: null, refreshToken: null, currentScreen: 3 });
  expect(serverSelector(cleared)).toBe('aws');
});

it.each([
  ['mellby', 'mellby.learn.example.org'],
  ['learn.mellby.example', 'learn.mellby.example'],
])('remembers where to sign in to %s again, unless the learner chose to sign out', (subdomain, address) => {
  const signedIn = [storeServer('ovh'), storeSubdomain(subdomain)];
  // Several requests can find out that the session has ended.
  const ended = stateAfter(...signedIn, keepUnsentWork(), clearStore(), keepUnsentWork(), clearStore());
  expect(ended.authentication).toEqual({ ...INITIAL_STATE, lastCompany: address });
  expect(companyAddressSelector(ended)).toBe(address);
  expect(companyAddressSelector(stateAfter(...signedIn, clearStore()))).toBeNull();
});

it('returns null for a setting that is falsy or in a disabled section', () => {
  const settings = {
    on: { activated: true, widget: 1, count: 0 },
    off: { activated: false, widget: 1 },
    plain: { widget: 1 },
  };
  expect(formatSetting(settings, 'on')).toBe(settings.on);
  expect(['on', 'off', 'plain', 'none'].map(section => formatSetting(settings, section, 'widget'))).toEqual([
    1,
    null,
    1,
    null,
  ]);
  expect(formatSetting(settings, 'on', 'count')).toBeNull();
  expect(formatSetting(settings, 'off')).toBeNull();
});

it('falls back to the default rules when the company sets none', () => {
  const none = withSettings({ authenticationregistration: { passwordminlength: 0 }, tos: { text: '' } });
  expect(passwordMinLengthSelector(none)).toBe(8);
  expect(passwordTypeSelector(none)).toBe('simple');
  expect(termsOfUseSelector(none)).toBe(i18n.t('no_terms_of_service'));
  expect(companyIdSelector(none)).toBe(42);

  const own = withSettings({
    authenticationregistration: { passwordminlength: '12', passwordtype: 'special' },
    tos: { text: 'Be kind' },
  });
  expect(passwordMinLengthSelector(own)).toBe(12);
  expect(passwordTypeSelector(own)).toBe('special');
  expect(termsOfUseSelector(own)).toBe('Be kind');
});
