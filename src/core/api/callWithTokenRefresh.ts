import { ApiClient, errorOf, isGranted, RefusedRequest, ServerFailure } from '#/core/api/ApiClient';
import { type RequestBody, SERVER_FAILURE } from '#/core/api/http';
import { refreshCompanyInfos } from '#/core/company/companyInfosSagas';
import { type AuthTokens, logOut, storeRefreshToken, storeTokens } from '#/core/session/authActions';
import {
  accessTokenSelector,
  subdomainSelector,
  tokensSelector,
} from '#/core/session/authenticationSelectors';
import { AuthSession, rememberSession } from '#/core/session/AuthSession';
import { call, delay, type Saga, join, put, select, spawn } from '#/core/store/effects';
import { getPersistor, getStore } from '#/core/store/store';

type TokenRequest = (
  method: string,
  path: string,
  body: RequestBody,
  tokens: AuthTokens,
  subdomain: string | null,
) => Promise<{ response: unknown; code: number }>;

type Renewal = { outcome: 'granted' | 'refused' | 'too late' } | { outcome: 'failed'; error: unknown };

const RENEWAL_WAIT = 3000;
const RENEWAL_POLL = 100;

const checkStatus = (code: number) => {
  if (code === 200) return;
  throw code < SERVER_FAILURE ? new RefusedRequest(`Server returned ${code} error`) : new ServerFailure(code);
};

function* signOut(): Saga {
  yield* put(logOut());
  // The store must be cleared before the caller sees the failure, and the logout saga only starts once this
  // one yields.
  yield* call(async () => {});
}

function* renewTokens(isSameSession: () => boolean, subdomain: string | null): Saga<Renewal> {
  const keepRefreshToken = async (token: string) => {
    if (!isSameSession()) return;
    getStore()?.dispatch(storeRefreshToken(token));
    await getPersistor()?.flush();
  };

  AuthSession.is_token_refreshing = true;
  try {
    const { refreshToken } = yield* select(tokensSelector);
    const answer = yield* call(ApiClient.refreshToken, refreshToken, subdomain, keepRefreshToken);
    if (!isSameSession()) return { outcome: 'too late' };
    if (!isGranted(answer)) {
      yield* signOut();
      return { outcome: 'refused' };
    }
    yield* put(storeTokens({ accessToken: answer.access_token, refreshToken: answer.refresh_token }));
    return { outcome: 'granted' };
  } catch (error) {
    return { outcome: 'failed', error };
  } finally {
    if (isSameSession()) AuthSession.is_token_refreshing = false;
  }
}

/** Whether another request has renewed the access token, or is renewing it. */
function* isSuperseded(accessToken: string | null): Saga<boolean> {
  return AuthSession.is_token_refreshing || (yield* select(accessTokenSelector)) !== accessToken;
}

function* waitForRenewal(): Saga {
  if (AuthSession.is_token_refreshing) yield* delay(RENEWAL_WAIT);
  while (AuthSession.is_token_refreshing) yield* delay(RENEWAL_POLL);
}

/**
 * Sends an authenticated request, refreshing the tokens once if needed, and returns the response body (null
 * if empty). Fails if the user signed out or changed in the meantime.
 */
export function* callWithTokenRefresh<Reply>(
  request: TokenRequest,
  [method, path, body = null]: [method: string, path: string, body?: RequestBody],
): Saga<Reply> {
  const isSameSession = rememberSession();
  const checkSession = () => {
    if (!isSameSession()) throw new Error('Could not use refresh token');
  };

  yield* refreshCompanyInfos();
  checkSession();
  const subdomain = yield* select(subdomainSelector);

  function* send() {
    const tokens = yield* select(tokensSelector);
    const answer = yield* call(request, method, path, body, tokens, subdomain);
    checkSession();
    return { ...answer, accessToken: tokens.accessToken };
  }

  let answer = yield* send();
  if (errorOf(answer.response)) {
    const isRenewedElsewhere = yield* isSuperseded(answer.accessToken);
    if (isRenewedElsewhere) {
      yield* waitForRenewal();
    } else {
      // Spawned, so the shared refresh completes even if this caller is cancelled.
      const renewal: Renewal = yield* join(yield* spawn(renewTokens, isSameSession, subdomain));
      if (renewal.outcome === 'failed') throw renewal.error;
      if (renewal.outcome === 'refused') throw new Error('Could not refresh token');
    }
    checkSession();

    answer = yield* send();
    if (errorOf(answer.response) && answer.code < SERVER_FAILURE) {
      if (!isRenewedElsewhere && !(yield* isSuperseded(answer.accessToken))) yield* signOut();
      throw new Error('Could not use refresh token');
    }
  }
  checkStatus(answer.code);
  return answer.response as Reply;
}
