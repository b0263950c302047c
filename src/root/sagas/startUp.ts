import { fetchCompanyInfos } from '#/core/company/companyInfosSagas';
import { lastFetchDateSelector } from '#/core/company/companySettingsSelectors';
import { appCustomization } from '#/core/config/appCustomization';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { Analytics } from '#/core/services/Analytics';
import { CrashReporter } from '#/core/services/CrashReporter';
import { DynamicLinkService } from '#/core/services/DynamicLinkService';
import {
  accessTokenSelector,
  serverSelector,
  subdomainSelector,
} from '#/core/session/authenticationSelectors';
import { AUTH_METHODS } from '#/core/session/constants';
import { storeConnectionState } from '#/core/store/connection';
import { call, delay, join, type Saga, put, race, select, spawn } from '#/core/store/effects';
import { storeFlag } from '#/core/store/flags';
import { goOffline, goOnline } from '#/core/store/offlineQueue';
import { clearCustomizations } from '#/kit/theme/customization';
import { resetProgressModulesOffline, resetProgressStepsOffline } from '#/modules/learning';
import { fetchProfile } from '#/modules/profile';
import { refreshPushToken } from '#/modules/push';
import { resetProgressScormSync } from '#/modules/scorm';
import { network } from '#/platform/network';
import { splash } from '#/platform/splash';
import { loadCompanyAuthInfos } from '#/root/sagas/company';
import { setLocale } from '#/root/sagas/locale';
import { applyUserContext, completeLogin, openLiveChannels } from '#/root/sagas/login';
import { getAuthorizationByToken } from '#/root/sagas/tokenLogin';
import { migrate } from '#/root/store/migrations';

const WHITE_LABEL_TIME_LIMIT = 5000;
const RECONNECTION_TIME_LIMIT = 5000;
const CLOSING_PAUSE = 500;
const RESTART_TIME_LIMIT = 10_000;

const noteStep = (step: string) => CrashReporter.captureAuthenticationBreadcrumb(step);

function* readConnection(): Saga<boolean> {
  const isConnected = yield* call(network.isConnected);
  yield* put(storeConnectionState(isConnected));
  yield* put(isConnected ? goOnline() : goOffline());
  return isConnected;
}

/** The app may have been opened by a link that signs a learner in. */
function* loginByInitialLink(): Saga {
  const link = yield* call(DynamicLinkService.getInitialLink);
  const token = link?.query.token;
  if (!token || !link.pathname.includes('mobileauth')) return;
  const authorization = yield* getAuthorizationByToken(token);
  if (authorization) {
    yield* completeLogin({ ...authorization, method: AUTH_METHODS.DEEPLINK });
  } else {
    CrashReporter.captureMessage(
      'Dynamic Link | (dispatchLoginSaga) The method getAuthorizationByToken returned null.',
    );
  }
}

function* startSignedOut(): Saga {
  yield* put(clearCustomizations());
  noteStep('No access token');
  if (appCustomization.app.whiteLabel) {
    yield* race({ infos: loadCompanyAuthInfos(), timeout: delay(WHITE_LABEL_TIME_LIMIT) });
  }
  yield* loginByInitialLink();
}

/** The profile is missing if the app was killed during the sign-in. */
function* fetchMissingProfile(): Saga {
  if (yield* select(userIdSelector)) return;
  try {
    yield* fetchProfile(false);
  } catch (error) {
    console.warn('The missing profile could not be fetched', error);
  }
}

function* startSignedIn(isConnected: boolean): Saga {
  noteStep('User is logged in');
  if (isConnected) {
    yield* put(refreshPushToken());
    yield* fetchMissingProfile();
  }
  yield* loadCompanyAuthInfos(yield* select(subdomainSelector), yield* select(serverSelector));
  yield* fetchCompanyInfos();
  yield* applyUserContext();
  yield* openLiveChannels();
  Analytics.logEvent('Reconnection');
}

/**
 * On a network that never responds, the requests would hold the splash screen for minutes. With stored company
 * information the app can open, and they finish in the background.
 */
function* startSignedInWithinLimit(isConnected: boolean): Saga {
  if ((yield* select(lastFetchDateSelector)) === null) return yield* startSignedIn(isConnected);
  // A detached task that throws is reported as a crash.
  const task = yield* spawn(function* (): Saga<unknown> {
    try {
      return yield* startSignedIn(isConnected);
    } catch (error) {
      return error;
    }
  });
  const { error } = yield* race({ error: join<unknown>(task), timeout: delay(RECONNECTION_TIME_LIMIT) });
  if (error) throw error;
}

function* start(): Saga {
  noteStep('Login Dispatch');
  yield* migrate();
  // The app is about to restart, which would waste the link's single-use token.
  if (yield* setLocale(true)) yield* delay(RESTART_TIME_LIMIT);
  yield* put(resetProgressScormSync());
  const accessToken = yield* select(accessTokenSelector);
  const isConnected = yield* readConnection();
  noteStep('Reset Progress Offline');
  yield* put(resetProgressStepsOffline());
  yield* put(resetProgressModulesOffline());

  if (accessToken === null) yield* startSignedOut();
  else yield* startSignedInWithinLimit(isConnected);
  yield* delay(CLOSING_PAUSE);
}

const hideSplash = async () => {
  try {
    await splash.hide();
  } catch (error) {
    console.warn('The splash screen could not be hidden', error);
  }
};

/** Runs from launch to the first screen, which is shown whatever fails on the way. */
export function* dispatchLoginSaga(): Saga {
  yield* put(storeFlag('APP_DISPATCH_LOADING', true));
  try {
    yield* start();
  } catch (error) {
    console.warn('Failed to dispatch login', error instanceof Error ? error.message : error);
    noteStep('Failed to dispatch login');
  }
  yield* call(hideSplash);
  noteStep('Login Dispatch done');
  yield* put(storeFlag('APP_DISPATCH_LOADING', false));
}
