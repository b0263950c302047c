/*
 * Checks how the app takes over the learner's language at start-up and how it changes to one
 * picked in the app. Tests of the first kind run setLocale directly; the others dispatch
 * updateLocale and let the watcher in localeSaga react. Server answers, restarts and the writing
 * direction are mocked, and fake timers step up to the exact millisecond at which a limit or pause
 * ends.
 */
import { ApiClient } from '#/core/api/ApiClient';
import { storeCompanyInfos } from '#/core/company/companyInfos';
import { i18n } from '#/core/i18n/i18n';
import { storeLocale, updateLocale } from '#/core/i18n/localeStore';
import { ToastService } from '#/core/services/ToastService';
import { storeTokens } from '#/core/session/authActions';
import { getPersistor } from '#/core/store/store';
import { removeDownloadedSteps } from '#/modules/steps';
import { device } from '#/platform/device';
import { direction } from '#/platform/direction';
import { updates } from '#/platform/updates';
import { localeSaga, setLocale } from '#/root/sagas/locale';

import { startStore } from '../../../tests/unit/runningStore';

jest.mock('#/modules/steps', () => ({
  ...jest.requireActual<object>('#/modules/steps'),
  removeDownloadedSteps: jest.fn(),
}));

const answer = jest.spyOn(ApiClient, 'sendWithToken');
const restart = jest.spyOn(updates, 'restart').mockResolvedValue();
const setDirection = jest.spyOn(direction, 'set').mockImplementation();
const isRTL = jest.spyOn(direction, 'isRTL');
const showError = jest.spyOn(ToastService, 'showError').mockImplementation();
const removeDownloads = jest.mocked(removeDownloadedSteps);

/**
 * The sagas delegate to removeDownloadedSteps with yield*, so the mock has to be a generator
 * function; a plain boolean can't be iterated. False makes updateLocaleSaga give up before it
 * stores the language.
 */
const removalGives = (isDone: boolean) =>
  removeDownloads.mockImplementation(function* () {
    return isDone;
  });

const start = (locale: string) => {
  const running = startStore(localeSaga);
  const { store } = running;
  store.dispatch(storeLocale(locale));
  return {
    ...running,
    // Tests that skip this have no access token, so setLocale doesn't ask the server and uses the
    // stored language.
    signIn: () => {
      store.dispatch(storeTokens({ accessToken: 'access', refreshToken: 'refresh' }));
      store.dispatch(storeCompanyInfos(null, null, null, null, null, null));
    },
    locale: () => store.getState().locale.currentLocale,
    isUpdating: () => store.getState().flags.UPDATE_LANGUAGE_LOADING,
  };
};

beforeEach(() => {
  jest.useFakeTimers();
  // mockClear forgets the calls but keeps the implementations, which is why the two results below
  // are set again for each test.
  for (const mock of [answer, restart, setDirection, showError, removeDownloads]) mock.mockClear();
  isRTL.mockReturnValue(false);
  removalGives(true);
});
afterEach(() => jest.useRealTimers());

describe('at startup', () => {
  it('adopts the language chosen elsewhere and removes downloads in the old one', async () => {
    const { run, signIn, locale } = start('en-US');
    signIn();
    answer.mockResolvedValue({ response: 'fr-FR', code: 200 });
    await run(() => setLocale(true)).result;
    expect([locale(), i18n.locale]).toEqual(['fr-FR', 'fr-FR']);
    expect(removeDownloads).toHaveBeenCalledTimes(1);
    answer.mockResolvedValue({ response: 'de-DE', code: 200 });
    // Without the argument, the change from fr-FR to de-DE removes nothing. The run after it finds
    // de-DE both before and after the request, so it has no change to act on and the count stays
    // at 1.
    await run(() => setLocale()).result;
    await run(() => setLocale(true)).result;
    expect(removeDownloads).toHaveBeenCalledTimes(1);
    expect(restart).not.toHaveBeenCalled();
  });

  it.each([
    ['no answer comes within five seconds', new Promise<never>(() => {})],
    ['the server names one that is not on offer', Promise.resolve({ response: 'sv-SE', code: 200 })],
  ])('keeps the current language when %s', async (_, reply) => {
    const { run, signIn, locale } = start('es-ES');
    signIn();
    answer.mockReturnValue(reply);
    const { result } = run(() => setLocale(true));
    // Exactly the time limit in setLocale. The request that never settles loses the race here, and
    // the language from before is kept.
    await jest.advanceTimersByTimeAsync(5000);
    await result;
    expect([locale(), i18n.locale]).toEqual(['es-ES', 'es-ES']);
  });

  it.each([
    ['ios', 0],
    ['android', 500],
  ] as const)('restarts on %s after %d ms to change the writing direction', async (system, wait) => {
    const original = jest.replaceProperty(device, 'system', system);
    const { run } = start('ar-SA');
    const flush = jest.spyOn(getPersistor() ?? { flush: async () => {} }, 'flush');
    const { result } = run(() => setLocale(true));
    // For Android this stops at 499 ms, one short of the pause, so no restart is expected yet. For
    // iOS it advances by 0 ms, and the restart has already happened.
    await jest.advanceTimersByTimeAsync(Math.max(wait - 1, 0));
    expect(restart).toHaveBeenCalledTimes(wait ? 0 : 1);
    await jest.advanceTimersByTimeAsync(1);
    await result;
    expect(setDirection).toHaveBeenCalledWith(true);
    expect(restart).toHaveBeenCalledTimes(1);
    expect(flush).toHaveBeenCalledTimes(1);

    // Imitates the launch after the restart: the app now runs right to left, but a sign-out has
    // set the other direction for the next launch. setLocale has to set it back without restarting
    // again.
    isRTL.mockReturnValue(true);
    direction.set(false);
    await run(() => setLocale(true)).result;
    expect(setDirection).toHaveBeenLastCalledWith(true);
    expect(restart).toHaveBeenCalledTimes(1);
    original.restore();
  });
});

describe('a language that the learner picks', () => {
  it('is stored once the server accepts it, and restarts the app', async () => {
    const { store, signIn, locale, isUpdating } = start('en-US');
    signIn();
    answer.mockResolvedValue({ response: true, code: 200 });
    store.dispatch(updateLocale('ar-SA'));
    // One millisecond before the pause of 1000 ms ends, the language is already stored while the
    // loading flag is still on and no restart has been requested.
    await jest.advanceTimersByTimeAsync(999);
    expect(answer.mock.lastCall?.slice(0, 3)).toEqual([
      'PUT',
      '/mobiles/updateCurrentUserLocale',
      'language=ar-SA',
    ]);
    expect([locale(), isUpdating()]).toEqual(['ar-SA', true]);
    expect(restart).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    expect(isUpdating()).toBe(false);
    expect(setDirection).toHaveBeenCalledWith(true);
    expect(restart).toHaveBeenCalledTimes(1);
  });

  // The last value says whether the downloads can be removed. In the second row the response is
  // truthy, so it is the code 500 that has to cause the failure. In the third the server has
  // accepted the language, yet the app must keep the old one.
  it.each([
    ['the server refuses it', { response: null, code: 200 }, true],
    ['the request fails', { response: {}, code: 500 }, true],
    ['the downloads cannot be removed', { response: true, code: 200 }, false],
  ])('changes nothing when %s', async (_, reply, isRemoved) => {
    const { store, signIn, locale, isUpdating } = start('en-US');
    signIn();
    answer.mockResolvedValue(reply);
    removalGives(isRemoved);
    store.dispatch(updateLocale('ar-SA'));
    // Well past the pause of 1000 ms, so a restart that was wrongly scheduled would show up here.
    await jest.advanceTimersByTimeAsync(2000);
    expect([locale(), isUpdating()]).toEqual(['en-US', false]);
    expect(showError).toHaveBeenCalledTimes(1);
    expect(setDirection).not.toHaveBeenCalled();
    expect(restart).not.toHaveBeenCalled();
  });
});
