import { appCustomization } from '#/core/config/appCustomization';
import { CrashReporter } from '#/core/services/CrashReporter';
import { DynamicLinkService } from '#/core/services/DynamicLinkService';
import { accessTokenSelector, isUserAuthenticatedSelector } from '#/core/session/authenticationSelectors';
import { AUTH_METHODS } from '#/core/session/constants';
import { storeConnectionState } from '#/core/store/connection';
import { call, delay, type Saga, put, race, select } from '#/core/store/effects';
import { storeFlag } from '#/core/store/flags';
import { goOffline, goOnline } from '#/core/store/offlineQueue';
import { clearCustomizations } from '#/kit/theme/customization';
import { resetProgressModulesOffline } from '#/modules/learning';
import { resetProgressScormSync } from '#/modules/scorm';
import { resetInterruptedDownloads } from '#/modules/steps';
import { network } from '#/platform/network';
import { splash } from '#/platform/splash';
import { loadCompanyAuthInfos } from '#/root/sagas/company';
import { setLocale, waitForRestart } from '#/root/sagas/locale';
import { completeLogin } from '#/root/sagas/login';
import { excludeUserFilesFromBackup } from '#/root/sagas/logout';
import { resumeSession } from '#/root/sagas/resumeSession';
import { getAuthorizationByToken } from '#/root/sagas/tokenLogin';
import { migrate } from '#/root/store/migrations';

const WHITE_LABEL_TIME_LIMIT = 5000;
const SIGNED_OUT_PAUSE = 500;

const noteStep = (step: string) => CrashReporter.captureAuthenticationBreadcrumb(step);

function* readConnection(): Saga {
  const isConnected = yield* call(network.isConnected);
  yield* put(storeConnectionState(isConnected));
  yield* put(isConnected ? goOnline() : goOffline());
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

function* startSignedIn(): Saga {
  noteStep('User is logged in');
  yield* resumeSession();
}

function* start(): Saga {
  noteStep('Login Dispatch');
  yield* migrate();
  // The app is about to restart, which would waste the link's single-use token.
  if (yield* setLocale(true)) yield* waitForRestart();
  yield* put(resetProgressScormSync());
  const accessToken = yield* select(accessTokenSelector);
  yield* readConnection();
  noteStep('Reset Progress Offline');
  void excludeUserFilesFromBackup();
  yield* resetInterruptedDownloads();
  yield* put(resetProgressModulesOffline());

  if (accessToken === null) yield* startSignedOut();
  else yield* startSignedIn();
  if (!(yield* select(isUserAuthenticatedSelector))) yield* delay(SIGNED_OUT_PAUSE);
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
