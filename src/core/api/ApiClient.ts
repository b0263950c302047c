import { toFormData } from '#/core/api/forms';
import {
  type HttpReply,
  isTemporary,
  NO_CACHE,
  type RequestBody,
  sendRequest,
  SERVER_FAILURE,
} from '#/core/api/http';
import { fetchPublicAddress } from '#/core/api/publicAddress';
import { appCustomization } from '#/core/config/appCustomization';
import { debugConfig } from '#/core/config/debugConfig';
import { envSettings, type EnvSettings, getEnvSettings } from '#/core/config/envSettings';
import { type Server } from '#/core/config/settings';
import { isRecord } from '#/core/records';
import type { AuthTokens } from '#/core/session/authActions';
import { serverSelector, subdomainSelector } from '#/core/session/authenticationSelectors';
import { AuthSession } from '#/core/session/AuthSession';
import type { RootState } from '#/core/store/state';
import { getStore } from '#/core/store/store';

/** The token endpoint's response: tokens, or the reason for the rejection. */
export type TokenReply = {
  access_token?: string;
  refresh_token?: string;
  subdomain?: string;
  front_url?: string;
  error?: string;
  reason?: string;
  attemptsRemaining?: number;
};

/** If tokens are granted but the admission check fails, the result is the check's error code. */
export type SignInAnswer = TokenReply | string | null;

export type GrantedTokens = TokenReply & { access_token: string; refresh_token: string };

export const isGranted = (answer: SignInAnswer): answer is GrantedTokens =>
  typeof answer === 'object' && Boolean(answer?.access_token && answer.refresh_token);

/** The server responded with a rejection, as opposed to a network or server failure. */
export class RefusedRequest extends Error {
  /** `error` is the server's reason, if it gave one. */
  constructor(
    readonly error: unknown,
    message = typeof error === 'string' ? error : 'The server refused the request',
  ) {
    super(message);
  }
}

/** The server responded with a status that leaves open whether a retry would succeed. */
export class ServerFailure extends Error {
  /** `error` is the server's reason, if it gave one. */
  constructor(
    status: number,
    readonly error?: unknown,
  ) {
    super(typeof error === 'string' ? error : `Server returned ${status} error`);
  }
}

/** What the server says about a failed request. Any other message is technical and only in English. */
export const reasonOf = (failure: unknown) => {
  const isAnswered = failure instanceof RefusedRequest || failure instanceof ServerFailure;
  return isAnswered && typeof failure.error === 'string' ? failure.error : undefined;
};

/**
 * Whether a request failed because the server refused it. Every other failure (no connection, a timeout, a rate
 * limit, a 5xx, an unreadable response, a failed token renewal) leaves open whether a retry would succeed.
 */
export const isVerdict = (error: unknown) => error instanceof RefusedRequest;

const dataOf = ({ MW_URL, APP_NAME, APP_KEY }: EnvSettings) => ({
  APIURL: MW_URL,
  APPNAME: APP_NAME,
  APPKEY: APP_KEY,
});

/** The values used by the last request. */
const DATA = dataOf(envSettings);

/** Production has two servers and a company is hosted on one of them. Other environments have one. */
const chooseServer = (server: Server | null | undefined) => {
  if (debugConfig.ENV === 'production') {
    Object.assign(DATA, dataOf(getEnvSettings('production', server || appCustomization.app.server)));
  }
  for (const [name, value] of Object.entries(DATA)) {
    if (!value) throw new Error(`Cannot send the request: ${name} is not set in this build`);
  }
};

const applicationCredentials = () => `Basic ${btoa(`${DATA.APPNAME}:${DATA.APPKEY}`)}`;

const bearer = (accessToken: string) => `Bearer ${accessToken}`;

const headersFor = (authorization: string, subdomain: string | null | undefined) => ({
  Accept: 'application/json',
  Authorization: authorization,
  // A null header would be sent as the string "null".
  'X-Subdomain': subdomain ?? '',
});

const readStore = <Value>(selector: (state: RootState) => Value): Value | undefined => {
  const store = getStore();
  return store && selector(store.getState());
};

const parse = <Reply>({ text }: HttpReply): Reply => JSON.parse(text);

/**
 * For responses that can end a session: throws on 5xx, so an outage doesn't sign the user out. In a renewal, a
 * timeout or a rate limit doesn't either, while a sign-in shows what such a response says.
 */
const parseUnlessFailed = <Reply>(reply: HttpReply, isRenewal: boolean): Reply => {
  if (reply.status >= SERVER_FAILURE || (isRenewal && isTemporary(reply.status))) {
    throw new ServerFailure(reply.status);
  }
  return parse(reply);
};

/** The error in a response body, if any. */
export const errorOf = (reply: unknown) =>
  typeof reply === 'object' && reply !== null && 'error' in reply && reply.error ? reply.error : undefined;

/** Says that the access token is invalid or has expired, whatever the status. */
export const isTokenError = (reply: unknown) => errorOf(reply) === 'invalid_token';

const holdsTokenError = (reply: HttpReply) => {
  try {
    return isTokenError(parse(reply));
  } catch {
    return false;
  }
};

async function sendWithoutToken<Reply = unknown>(
  method: string,
  path: string,
  body?: RequestBody,
  subdomain?: string | null,
  server?: Server | null,
): Promise<Reply> {
  chooseServer(server);
  const headers = { ...headersFor(applicationCredentials(), subdomain), ...NO_CACHE };
  const reply = await sendRequest(`${DATA.APIURL}${path}`, { method, headers, body });
  const response = parse<Reply>(reply);
  const error = errorOf(response);
  if (reply.status >= SERVER_FAILURE) throw new ServerFailure(reply.status, error);
  if (error || reply.status !== 200) throw new RefusedRequest(error);
  return response;
}

type TokenAnswer = { response: unknown; code: number };

/** Matches a ".." segment in any spelling that a URL parser resolves. */
const leavesItsEndpoint = (path: string) =>
  /^[^?]*[/\\](\.|%2e){2}([/\\?#]|$)/i.test(path.replace(/[^!-~]/g, ''));

const sendToServer = async (
  server: Server | null | undefined,
  method: string,
  path: string,
  body: RequestBody | undefined,
  accessToken: string | null,
  subdomain: string | null | undefined,
): Promise<TokenAnswer> => {
  // Paths hold ids from route params, and in the browser a link can set those.
  if (leavesItsEndpoint(path)) throw new RefusedRequest('The request path is not valid');
  chooseServer(server);
  const headers = {
    ...headersFor(accessToken ? bearer(accessToken) : applicationCredentials(), subdomain),
    ...NO_CACHE,
    ...((method === 'PUT' || typeof body === 'string') && {
      'Content-Type': 'application/x-www-form-urlencoded',
    }),
  };
  const reply = await sendRequest(`${DATA.APIURL}${path}`, { method, headers, body });
  const { status: code, text, reason } = reply;
  if (code === 200 && text === '') return { response: null, code };
  if (code !== 200 && reason !== null && !holdsTokenError(reply)) {
    throw isTemporary(code) ? new ServerFailure(code, reason) : new RefusedRequest(reason);
  }
  return { response: parse(reply), code };
};

const sendWithToken = (
  method: string,
  path: string,
  body: RequestBody | undefined,
  tokens: AuthTokens,
  subdomain: string | null,
) => sendToServer(readStore(serverSelector), method, path, body, tokens.accessToken, subdomain);

const askForTokens = (fields: Record<string, string | null>, subdomain: string | null) =>
  sendRequest(`${DATA.APIURL}/oauth/token`, {
    method: 'POST',
    headers: headersFor(applicationCredentials(), subdomain),
    body: toFormData(fields),
  });

const grantByPassword = async (
  username: string,
  password: string,
  subdomain: string | null,
  server?: Server | null,
) => {
  chooseServer(server);
  return parse<TokenReply>(await askForTokens({ grant_type: 'password', username, password }, subdomain));
};

/** Only a stated refusal may end a session; any other unexpected response is a failed request. */
const readRefusedAdmission = (answer: unknown): SignInAnswer => {
  if (typeof answer === 'string' && answer !== '') return answer;
  // Says nothing about the learner: the next renewal brings another token.
  if (isTokenError(answer)) throw new Error('The token expired before the admission check');
  // Callers recognise an admission by the access token, so a refusal must not carry one.
  if (isRecord(answer) && Object.keys(answer).length > 0) return { ...answer, access_token: undefined };
  throw new Error('The admission response cannot be read');
};

async function canConnectWithTokens(
  tokens: TokenReply,
  address: string | null,
  server?: Server | null,
  subdomain = tokens.subdomain || AuthSession.subdomain || readStore(subdomainSelector) || null,
  isRenewal = false,
): Promise<SignInAnswer> {
  chooseServer(server);
  const reply = await sendRequest(`${DATA.APIURL}/companyplans/canConnect/${address ?? ''}`, {
    method: 'GET',
    headers: {
      ...headersFor(bearer(tokens.access_token ?? ''), subdomain),
      'Content-Type': 'application/json',
    },
  });
  const answer = parseUnlessFailed<unknown>(reply, isRenewal);
  return answer === 'ok' ? tokens : readRefusedAdmission(answer);
}

/** Every new token must pass this check: a company may allow only certain IP addresses, or have no seat left. */
async function canConnect(
  tokens: TokenReply,
  server?: Server | null,
  subdomain?: string | null,
  isRenewal = false,
): Promise<SignInAnswer> {
  const address = await fetchPublicAddress();
  if (address) {
    try {
      return await canConnectWithTokens(tokens, address, server, subdomain, isRenewal);
    } catch {
      // Retry without the IP address.
    }
  }
  return canConnectWithTokens(tokens, null, server, subdomain, isRenewal);
}

/**
 * Renews the tokens. A refresh token works only once, so `onGranted` gets the new one before the admission
 * check, which may fail.
 */
async function refreshToken(
  token: string | null,
  subdomain: string | null,
  onGranted?: (refreshToken: string) => Promise<void>,
): Promise<SignInAnswer> {
  const server = readStore(serverSelector);
  chooseServer(server);
  const reply = await askForTokens({ grant_type: 'refresh_token', refresh_token: token }, subdomain);
  const tokens = parseUnlessFailed<TokenReply | null>(reply, true);
  if (isGranted(tokens)) {
    await onGranted?.(tokens.refresh_token);
    return canConnect(tokens, server, subdomain, true);
  }
  if (tokens?.error || tokens?.reason || tokens?.access_token) return tokens;
  throw new Error('The token response cannot be read');
}

async function getAuthenticationToken(
  username: string,
  password: string,
  subdomain: string | null,
  server?: Server | null,
): Promise<SignInAnswer> {
  const tokens = await grantByPassword(username, password, subdomain, server);
  return tokens.access_token ? canConnect(tokens, server, subdomain) : tokens;
}

async function getTwoAuthToken(
  username: string,
  password: string,
  code: string,
  subdomain: string | null,
  server?: Server | null,
): Promise<SignInAnswer> {
  const tokens = await grantByPassword(username, password, subdomain, server);
  if (!tokens.access_token) return tokens;
  const path = `/users/isTwoAuthValid/${encodeURIComponent(code)}`;
  const check = await sendToServer(server, 'GET', path, null, tokens.access_token, subdomain);
  if (check.code >= SERVER_FAILURE) throw new ServerFailure(check.code);
  return check.response === 'ok' ? canConnect(tokens, server, subdomain) : 'invalid_code';
}

/** The REST client. Authenticated requests go through `callWithTokenRefresh`. */
export const ApiClient = {
  sendWithoutToken,
  sendWithToken,
  refreshToken,
  getAuthenticationToken,
  getTwoAuthToken,
  canConnect,
  canConnectWithTokens,
};
