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
  // Whoever hears of the failure must already find the store cleared, but the dispatched action only starts
  // its saga once this one pauses.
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
 * The road of every request for the signed-in user: sends it with the stored tokens, renews them once when
 * the server refuses them, and gives the body of the reply (null for an empty one). What comes back after
 * the user has signed out, or another one has signed in, fails.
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
      // A task of its own: the tokens are renewed for all, even if this caller is cancelled meanwhile.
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
