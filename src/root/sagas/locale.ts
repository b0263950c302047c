import { api } from '#/core/api/api';
import { i18n } from '#/core/i18n/i18n';
import { allowedLocales, isRTLLocale, isRTLMode, setRTL } from '#/core/i18n/locales';
import { currentLocaleSelector, storeLocale, updateLocale } from '#/core/i18n/localeStore';
import { Analytics } from '#/core/services/Analytics';
import { ToastService } from '#/core/services/ToastService';
import { accessTokenSelector } from '#/core/session/authenticationSelectors';
import {
  call,
  delay,
  type Saga,
  put,
  race,
  select,
  takeLatest,
  type WatcherList,
} from '#/core/store/effects';
import { storeFlag } from '#/core/store/flags';
import { getPersistor } from '#/core/store/store';
import { removeDownloadedSteps } from '#/modules/steps';
import { device } from '#/platform/device';
import { declareLocale } from '#/platform/locale';
import { updates } from '#/platform/updates';

const LOCALE_TIME_LIMIT = 5000;

const PAUSE_BEFORE_RESTART = 1000;
const RESTART_TIME_LIMIT = 10_000;

/** Persist the new session and locale before restarting. */
const restart = async () => {
  await getPersistor()?.flush();
  await updates.restart();
};

/** The app keeps running for a moment after a restart is requested. This only returns if the restart fails. */
export const waitForRestart = () => delay(RESTART_TIME_LIMIT);

function* fetchUserLocaleSaga(): Saga {
  try {
    const locale = yield* api.get<string | null>('/mobiles/getCurrentUserLocale');
    if (locale && allowedLocales.includes(locale)) yield* put(storeLocale(locale));
  } catch {
    // Keep the current locale.
  }
}

/**
 * Adopts the language that the learner chose elsewhere and removes downloads in the old one (unsent results
 * are kept). Returns whether the app is restarting to change the writing direction.
 */
export function* setLocale(wipesOnChange = false): Saga<boolean> {
  const accessToken = yield* select(accessTokenSelector);
  const localeBefore = yield* select(currentLocaleSelector);
  if (accessToken !== null) {
    yield* race({ fetched: fetchUserLocaleSaga(), timeout: delay(LOCALE_TIME_LIMIT) });
  }
  const locale = yield* select(currentLocaleSelector);
  if (wipesOnChange && locale !== localeBefore) yield* removeDownloadedSteps();

  const isRTL = isRTLLocale(locale);
  const hasToRestart = isRTL !== isRTLMode();
  // Also without a restart: a sign-out may have set the other direction for the next launch.
  setRTL(isRTL);
  if (hasToRestart) {
    if (accessToken === null && device.system === 'android') yield* delay(500);
    yield* call(restart);
  }
  i18n.locale = locale;
  declareLocale(locale);
  return hasToRestart;
}

function* updateLocaleSaga({ payload: { locale } }: ReturnType<typeof updateLocale>): Saga {
  yield* put(storeFlag('UPDATE_LANGUAGE_LOADING', true));
  try {
    const isAccepted = yield* api.put('/mobiles/updateCurrentUserLocale', { language: locale });
    if (!isAccepted || !(yield* removeDownloadedSteps())) throw new Error('The language was not changed');
    yield* put(storeLocale(locale));
    Analytics.logEvent('UpdateLocale', { locale });
    setRTL(isRTLLocale(locale));
    yield* delay(PAUSE_BEFORE_RESTART);
    yield* put(storeFlag('UPDATE_LANGUAGE_LOADING', false));
    yield* call(restart);
  } catch {
    ToastService.showError(i18n.t('something_went_wrong'));
    yield* put(storeFlag('UPDATE_LANGUAGE_LOADING', false));
  }
}

export const localeSaga: WatcherList = [takeLatest(updateLocale, updateLocaleSaga)];
