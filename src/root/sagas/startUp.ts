import { fetchCompanyInfos } from '#/core/company/companyInfosFlows';
import { appCustomization } from '#/core/config/appCustomization';
import { loadCompanyAuthInfos } from '#/core/root/companyFlows';
import { setLocale } from '#/core/root/localeFlows';
import { applyUserContext, completeLogin, openLiveChannels } from '#/core/root/loginFlow';
import { migrate } from '#/core/root/migrations';
import { getAuthorizationByToken } from '#/core/root/tokenLoginFlows';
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
import { call, delay, type Flow, put, race, select } from '#/core/store/effects';
import { storeFlag } from '#/core/store/flags';
import { goOffline, goOnline } from '#/core/store/offlineQueue';
import { clearCustomizations } from '#/kit/theme/customization';
import { refreshPushToken } from '#/modules/push';
import { resetProgressScormSync } from '#/modules/scorm';
import { resetProgressStepsOffline } from '#/modules/steps';
import { resetProgressModulesOffline } from '#/modules/trainingModules';
import { network } from '#/platform/network';
import { splash } from '#/platform/splash';

const WHITE_LABEL_TIME_LIMIT = 5000;
const CLOSING_PAUSE = 500;
const RESTART_TIME_LIMIT = 10_000;

const noteStep = (step: string) => CrashReporter.captureAuthenticationBreadcrumb(step);

function* readConnection(): Flow<boolean> {
  const isConnected = yield* call(network.isConnected);
  yield* put(storeConnectionState(isConnected));
  yield* put(isConnected ? goOnline() : goOffline());
  return isConnected;
}

/** The application may have been opened by a link that signs a learner in. */
function* loginByInitialLink(): Flow {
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

function* startSignedOut(): Flow {
  yield* put(clearCustomizations());
  noteStep('No access token');
  if (appCustomization.app.whiteLabel) {
    yield* race({ infos: loadCompanyAuthInfos(), timeout: delay(WHITE_LABEL_TIME_LIMIT) });
  }
  yield* loginByInitialLink();
}

function* startSignedIn(isConnected: boolean): Flow {
  noteStep('User is logged in');
  if (isConnected) yield* put(refreshPushToken());
  yield* loadCompanyAuthInfos(yield* select(subdomainSelector), yield* select(serverSelector));
  yield* fetchCompanyInfos();
  yield* applyUserContext();
  yield* openLiveChannels();
  Analytics.logEvent('Reconnection');
}

function* start(): Flow {
  noteStep('Login Dispatch');
  yield* migrate();
  // What begins now would be cut off: the token of a link is good only once.
  if (yield* setLocale(true)) yield* delay(RESTART_TIME_LIMIT);
  yield* put(resetProgressScormSync());
  const accessToken = yield* select(accessTokenSelector);
  const isConnected = yield* readConnection();
  noteStep('Reset Progress Offline');
  yield* put(resetProgressStepsOffline());
  yield* put(resetProgressModulesOffline());

  if (accessToken === null) yield* startSignedOut();
  else yield* startSignedIn(isConnected);
  yield* delay(CLOSING_PAUSE);
}

const hideSplash = async () => {
  try {
    await splash.hide();
  } catch (error) {
    console.warn('The splash screen could not be hidden', error);
  }
};

/** From the launch to the first screen. Whatever fails on the way, the user gets there. */
export function* dispatchLoginSaga(): Flow {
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
