import { ApiClient, errorOf, isGranted, RefusedRequest } from '#/core/api/ApiClient';
import { type RequestBody, SERVER_FAILURE } from '#/core/api/http';
import { refreshCompanyInfos } from '#/core/company/companyInfosSagas';
import { type AuthTokens, logOut, storeTokens } from '#/core/session/authActions';
import { subdomainSelector, tokensSelector } from '#/core/session/authenticationSelectors';
import { AuthSession, rememberSession } from '#/core/session/AuthSession';
import { call, delay, type Saga, join, put, select, spawn } from '#/core/store/effects';

type TokenRequest = (
  method: string,
  path: string,
  body: RequestBody,
  tokens: AuthTokens,
  subdomain: string | null,
) => Promise<{ response: unknown; code: number }>;

type Renewal = { outcome: 'granted' | 'refused' | 'too late' } | { outcome: 'failed'; error: unknown };

const RENEWAL_WAIT = 3000;

const checkStatus = (code: number) => {
  if (code === 200) return;
  const message = `Server returned ${code} error`;
  throw code < SERVER_FAILURE ? new RefusedRequest(message) : new Error(message);
};

function* signOut(): Saga {
  yield* put(logOut());
  // The store must be cleared before the caller sees the failure, and the logout saga only starts once this
  // one yields.
  yield* call(async () => {});
}

function* renewTokens(isSameSession: () => boolean, subdomain: string | null): Saga<Renewal> {
  AuthSession.is_token_refreshing = true;
  try {
    const { refreshToken } = yield* select(tokensSelector);
    const answer = yield* call(ApiClient.refreshToken, refreshToken, subdomain);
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
    return answer;
  }

  let answer = yield* send();
  if (errorOf(answer.response)) {
    const isRenewing = AuthSession.is_token_refreshing;
    if (isRenewing) {
      yield* delay(RENEWAL_WAIT);
    } else {
      // Spawned, so the shared refresh completes even if this caller is cancelled.
      const renewal: Renewal = yield* join(yield* spawn(renewTokens, isSameSession, subdomain));
      if (renewal.outcome === 'failed') throw renewal.error;
      if (renewal.outcome === 'refused') throw new Error('Could not refresh token');
    }
    checkSession();

    answer = yield* send();
    if (errorOf(answer.response) && answer.code < SERVER_FAILURE) {
      if (!isRenewing) yield* signOut();
      throw new Error('Could not use refresh token');
    }
  }
  checkStatus(answer.code);
  return answer.response as Reply;
}
