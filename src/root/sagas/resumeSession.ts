import { fetchCompanyInfos } from '#/core/company/companyInfosSagas';
import { lastFetchDateSelector } from '#/core/company/companySettingsSelectors';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { Analytics } from '#/core/services/Analytics';
import { clearStore, dispatchLogin } from '#/core/session/authActions';
import { serverSelector, subdomainSelector } from '#/core/session/authenticationSelectors';
import { untilNextTry } from '#/core/store/backoff';
import { isConnectedSelector } from '#/core/store/connection';
import { delay, join, put, race, type Saga, select, spawn, take } from '#/core/store/effects';
import { withFailureWarning } from '#/core/store/failures';
import { createFlagSelector, storeFlag } from '#/core/store/flags';
import { fetchProfile } from '#/modules/profile';
import { refreshPushToken } from '#/modules/push';
import { loadCompanyAuthInfos } from '#/root/sagas/company';
import { applyUserContext, openLiveChannels } from '#/root/sagas/login';

const TIME_LIMIT = 5000;
const SERVER_UNAVAILABLE = 'SERVER_UNAVAILABLE';

/** Whether the server has not responded at all since start-up. False after a sign-in, which clears all flags. */
export const isServerSilentSelector = createFlagSelector(SERVER_UNAVAILABLE);

/** The profile is missing if the app was killed during the sign-in. */
function* fetchMissingProfile(): Saga {
  if (yield* select(userIdSelector)) return;
  yield* withFailureWarning('The missing profile could not be fetched', fetchProfile(false));
}

/** Returns the error instead of throwing it, because a detached task that throws is reported as a crash. */
function* reconnect(): Saga<unknown> {
  try {
    if (yield* select(isConnectedSelector)) {
      yield* put(refreshPushToken());
      yield* fetchMissingProfile();
    }
    yield* loadCompanyAuthInfos(yield* select(subdomainSelector), yield* select(serverSelector));
    yield* put(storeFlag(SERVER_UNAVAILABLE, false));
    yield* fetchCompanyInfos();
    yield* applyUserContext();
    yield* openLiveChannels();
    Analytics.logEvent('Reconnection');
  } catch (error) {
    return error;
  }
}

/** Tries again whenever the device comes online, and with backoff while the server is out of reach. */
function* keepReconnecting(firstTry: Saga<unknown>): Saga {
  let error = yield* firstTry;
  for (let failures = 1; error; failures += 1) {
    yield* untilNextTry(failures);
    error = yield* reconnect();
  }
}

/** Android starts up again in the same process after the user has left with the back button. */
function* untilSessionEnds(saga: Saga<unknown>): Saga<unknown> {
  const { result } = yield* race({ result: saga, ended: take([clearStore.type, dispatchLogin.type]) });
  return result;
}

/**
 * Refreshes the company's data and opens the socket and the coach for a stored session. Throws if the first try
 * fails; further ones run in the background. With stored company data, it doesn't wait long for a silent server.
 */
export function* resumeSession(): Saga {
  const hasStoredData = (yield* select(lastFetchDateSelector)) !== null;
  yield* put(storeFlag(SERVER_UNAVAILABLE, true));
  const firstTry = yield* spawn(untilSessionEnds, reconnect());
  yield* spawn(untilSessionEnds, keepReconnecting(join(firstTry)));
  const { error } = yield* race({
    error: join<unknown>(firstTry),
    ...(hasStoredData && { timeout: delay(TIME_LIMIT) }),
  });
  if (error) throw error;
}
