import {
  ApiClient,
  errorOf,
  isGranted,
  isTokenError,
  RefusedRequest,
  ServerFailure,
} from '#/core/api/ApiClient';
import { isTemporary, type RequestBody } from '#/core/api/http';
import { refreshCompanyInfos } from '#/core/company/companyInfosSagas';
import { logOut, storeRefreshToken, storeTokens } from '#/core/session/authActions';
import {
  accessTokenSelector,
  subdomainSelector,
  tokensSelector,
} from '#/core/session/authenticationSelectors';
import { AuthSession, rememberSession } from '#/core/session/AuthSession';
import { call, delay, type Saga, join, put, select, spawn } from '#/core/store/effects';
import { keepUnsentWork } from '#/core/store/offlineQueue';
import { getPersistor, getStore } from '#/core/store/store';

type TokenRequest = typeof ApiClient.sendWithToken;
type Answer = Awaited<ReturnType<TokenRequest>>;

type Renewal = { outcome: 'granted' | 'refused' | 'too late' } | { outcome: 'failed'; error: unknown };

const RENEWAL_POLL = 100;

const CONTENT_TOO_LARGE = 413;

/** The server marks a rejected token with an `error`, but a 413 is about the uploaded file. */
const rejectsToken = ({ response, code }: Answer) =>
  Boolean(errorOf(response)) && !isTemporary(code) && code !== CONTENT_TOO_LARGE;

function* signOut(): Saga {
  yield* put(keepUnsentWork());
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
  while (AuthSession.is_token_refreshing) yield* delay(RENEWAL_POLL);
}

type Send = (
  ...args: [method: string, path: string, body: RequestBody]
) => Saga<Answer & { accessToken: string | null }>;

/** Tries the access token on a request that every learner may make. */
function* tryToken(send: Send, accessToken: string | null): Saga<'accepted' | 'rejected' | 'unknown'> {
  try {
    const answer = yield* send('GET', '/mobiles/getCurrentUserLocale', null);
    if (answer.accessToken !== accessToken) return 'unknown';
    if (rejectsToken(answer)) return 'rejected';
    return answer.code === 200 ? 'accepted' : 'unknown';
  } catch {
    return 'unknown';
  }
}

/**
 * Sends an authenticated request, refreshing the tokens once if needed, and returns the response body (null
 * if empty). Fails if the user signed out or changed in the meantime. Signs out if the server refuses to refresh
 * the tokens, or rejects the new ones.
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

  const send: Send = function* (...args) {
    const tokens = yield* select(tokensSelector);
    const answer = yield* call(request, ...args, tokens, subdomain);
    checkSession();
    return { ...answer, accessToken: tokens.accessToken };
  };

  let answer = yield* send(method, path, body);
  // Under a temporary status, only "invalid_token" counts: after any other error, a write could run twice.
  if (rejectsToken(answer) || isTokenError(answer.response)) {
    const formerToken = answer.accessToken;
    const isRenewedElsewhere = yield* isSuperseded(formerToken);
    if (isRenewedElsewhere) {
      yield* waitForRenewal();
    } else {
      // Spawned, so the shared refresh completes even if this caller is cancelled.
      const renewal: Renewal = yield* join(yield* spawn(renewTokens, isSameSession, subdomain));
      if (renewal.outcome === 'failed') throw renewal.error;
      if (renewal.outcome === 'refused') throw new Error('Could not refresh token');
    }
    checkSession();

    answer = yield* send(method, path, body);
    if (rejectsToken(answer)) {
      const token = isTokenError(answer.response) ? 'rejected' : yield* tryToken(send, answer.accessToken);
      const isNew = !isRenewedElsewhere || answer.accessToken !== formerToken;
      if (isNew && token === 'accepted') throw new RefusedRequest(errorOf(answer.response));
      // While this request waited for another one's renewal, the new token may have expired too.
      const isOver =
        token === 'rejected' && !isRenewedElsewhere && !(yield* isSuperseded(answer.accessToken));
      if (isOver) yield* signOut();
      throw new Error('Could not use refresh token');
    }
  }
  if (answer.code === 200) return answer.response as Reply;
  // A gateway may refuse everything for a while.
  const isRefused = !isTemporary(answer.code) && (yield* tryToken(send, answer.accessToken)) === 'accepted';
  if (!isRefused) throw new ServerFailure(answer.code);
  throw new RefusedRequest(undefined, `Server returned ${answer.code} error`);
}

/**
 * Sends an authenticated GET request once, for a response that the caller can do without. Returns null if it fails or
 * is refused: that neither refreshes the tokens nor signs out. Throws if the user signed out or changed meanwhile.
 */
export function* callOnce<Reply>(request: TokenRequest, path: string): Saga<Reply | null> {
  const isSameSession = rememberSession();
  const tokens = yield* select(tokensSelector);
  const subdomain = yield* select(subdomainSelector);
  let answer: Answer | undefined;
  try {
    answer = yield* call(request, 'GET', path, null, tokens, subdomain);
  } catch {
    // The same as a refusal.
  }
  if (!isSameSession()) throw new Error('The user has changed');
  return answer?.code === 200 && !errorOf(answer.response) ? (answer.response as Reply) : null;
}
