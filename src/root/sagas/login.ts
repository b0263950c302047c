import type { Task } from 'redux-saga';

import { fetchCompanyInfos, refreshCompanyInfos } from '#/core/company/companyInfosSagas';
import { i18n } from '#/core/i18n/i18n';
import { userIdSelector, usernameSelector } from '#/core/profile/profileSelectors';
import { Analytics } from '#/core/services/Analytics';
import { CrashReporter } from '#/core/services/CrashReporter';
import { ToastService } from '#/core/services/ToastService';
import {
  clearStore,
  type handleLoginState,
  type LoginState,
  logOut,
  storeFrontUrl,
  storeServer,
  storeSubdomain,
  storeTokens,
} from '#/core/session/authActions';
import { isUserAuthenticatedSelector, subdomainSelector } from '#/core/session/authenticationSelectors';
import { AuthSession, rememberSession } from '#/core/session/AuthSession';
import { untilNextTry } from '#/core/store/backoff';
import { all, delay, fork, join, put, race, type Saga, select, spawn, take } from '#/core/store/effects';
import { withFailureWarning } from '#/core/store/failures';
import { createFlagSelector, storeFlag, withFlag } from '#/core/store/flags';
import { keepUnsentWork } from '#/core/store/offlineQueue';
import { storeCustomizations } from '#/kit/theme/customization';
import { isBexaActivatedSelector, subscribeToNewMessages } from '#/modules/coach';
import { initSocketIO } from '#/modules/community';
import { fetchProfile } from '#/modules/profile';
import { sendPushToken } from '#/modules/push';
import { restartChecks } from '#/root/navigation/entryRoute';
import { loadCompanyAuthInfos } from '#/root/sagas/company';
import { setLocale, waitForRestart } from '#/root/sagas/locale';
import { removeUserFiles } from '#/root/sagas/logout';

const SIGN_IN_LOADING = 'SIGN_IN_LOADING';
const THEME_TIME_LIMIT = 5000;

/** Identifies the user to crash reporting and analytics. */
export function* applyUserContext(): Saga {
  const id = (yield* select(userIdSelector)) ?? '';
  const username = yield* select(usernameSelector);
  const subdomain = (yield* select(subdomainSelector)) ?? '';
  CrashReporter.setUserContext(id, username, subdomain);
  Analytics.setUser(id, username, subdomain);
}

export function* openLiveChannels(): Saga {
  yield* put(initSocketIO());
  if (yield* select(isBexaActivatedSelector)) yield* put(subscribeToNewMessages());
}

/** Returns once no sign-in is loading the company's theme and the learner's profile and language. */
export function* untilSessionIsSetUp(): Saga {
  while (yield* select(createFlagSelector(SIGN_IN_LOADING))) yield* take([SIGN_IN_LOADING, clearStore.type]);
}

/** Other requests don't wait for settings that are being fetched, but the first screen and the coach need them. */
function* fetchSettingsAndProfile(): Saga {
  yield* all([withFailureWarning('Failed to fetch the settings', fetchCompanyInfos()), fetchProfile(false)]);
  // A second try, if the first one failed.
  yield* refreshCompanyInfos();
}

/** The theme says which modules the company has, the community included. It may be late, or need another try. */
function* connectAfterTheme(theme: Task, { subdomain, server }: LoginState): Saga {
  const isSameSession = rememberSession();
  let isLoaded = Boolean(yield* join(theme));
  if (isSameSession()) yield* openLiveChannels();
  for (let failures = 1; !isLoaded; failures += 1) {
    yield* untilNextTry(failures);
    if (!isSameSession()) return;
    isLoaded = Boolean(yield* loadCompanyAuthInfos(subdomain, server));
  }
}

function* setUpSession(login: LoginState): Saga {
  const isSameSession = rememberSession();
  try {
    yield* put(storeServer(login.server));
    yield* put(storeSubdomain(login.subdomain));
    yield* put(storeFrontUrl(login.frontUrl));
    yield* put(storeTokens(login));
    restartChecks();
    // Left behind if the app was killed during a sign-out, or if this session replaces another.
    yield* fork(removeUserFiles);
    const theme = yield* spawn(loadCompanyAuthInfos, login.subdomain, login.server);
    yield* all([fetchSettingsAndProfile(), race({ theme: join(theme), timeout: delay(THEME_TIME_LIMIT) })]);
    const isRestarting = yield* setLocale();
    if (!isSameSession()) throw new Error('The session has ended');
    yield* put(sendPushToken());
    yield* put(storeFlag('APP_DISPATCH_LOADING', false));
    yield* applyUserContext();
    Analytics.logEvent('Login', { method: login.method });
    yield* spawn(connectAfterTheme, theme, login);
    if (isRestarting) yield* waitForRestart();
  } catch {
    // If the new tokens were rejected, the session has already ended and another user may be signed in.
    if (isSameSession()) {
      yield* put(keepUnsentWork());
      yield* put(logOut('login'));
    } else if (yield* select(isUserAuthenticatedSelector)) return;
    ToastService.showError(i18n.t('something_went_wrong'));
  }
}

/** Creates a session from a set of tokens. Every sign-in method ends here. Never throws. */
export function* completeLogin(login: LoginState): Saga {
  ToastService.hide();
  const customization = yield* select(state => state.customization);
  yield* put(keepUnsentWork());
  yield* put(clearStore());
  // Keeps the theme and tabs that the sign-in page loaded, in case requesting them again fails.
  if (AuthSession.subdomain === login.subdomain) yield* put(storeCustomizations(customization));
  yield* withFlag(SIGN_IN_LOADING, setUpSession(login));
}

export function* handleLoginStateSaga({ payload }: ReturnType<typeof handleLoginState>): Saga {
  yield* completeLogin(payload);
}
