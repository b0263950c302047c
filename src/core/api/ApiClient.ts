import { toFormData } from '#/core/api/forms';
import { type HttpReply, NO_CACHE, type RequestBody, sendRequest, SERVER_FAILURE } from '#/core/api/http';
import { appCustomization } from '#/core/config/appCustomization';
import { debugConfig } from '#/core/config/debugConfig';
import { envSettings, type EnvSettings, getEnvSettings } from '#/core/config/envSettings';
import { type Server, settings } from '#/core/config/settings';
import type { AuthTokens } from '#/core/session/authActions';
import { serverSelector, subdomainSelector } from '#/core/session/authenticationSelectors';
import { AuthSession } from '#/core/session/AuthSession';
import type { RootState } from '#/core/store/state';
import { getStore } from '#/core/store/store';

/** The answer to a sign-in: the tokens, or the reasons why there are none. */
export type TokenReply = {
  access_token?: string;
  refresh_token?: string;
  subdomain?: string;
  front_url?: string;
  error?: string;
  reason?: string;
  attemptsRemaining?: number;
};

/** Tokens that were granted but not admitted are answered with the code of the refusal. */
export type SignInAnswer = TokenReply | string | null;

export type GrantedTokens = TokenReply & { access_token: string; refresh_token: string };

export const isGranted = (answer: SignInAnswer): answer is GrantedTokens =>
  typeof answer === 'object' && Boolean(answer?.access_token && answer.refresh_token);

/** The server answered, and the answer is no. */
export class RefusedRequest extends Error {
  /** `error` is the server's own account of the reason, if it gave one. */
  constructor(readonly error: unknown) {
    super(typeof error === 'string' ? error : 'The server refused the request');
  }
}

/**
 * Whether a request failed because the server refused it. Every other failure (no connection, a timeout, a
 * 5xx, an unreadable response, a failed token renewal) leaves open whether a retry would succeed.
 */
export const isVerdict = (error: unknown) => error instanceof RefusedRequest;

const dataOf = ({ MW_URL, APP_NAME, APP_KEY }: EnvSettings) => ({
  APIURL: MW_URL,
  APPNAME: APP_NAME,
  APPKEY: APP_KEY,
});

/** What the last request used. */
export const DATA = dataOf(envSettings);

/** In production a company lives on one of two servers; every other environment has only one. */
const chooseServer = (server: Server | null | undefined) => {
  if (debugConfig.ENV === 'production') {
    Object.assign(DATA, dataOf(getEnvSettings('production', server || appCustomization.app.server)));
  }
  for (const [name, value] of Object.entries(DATA)) {
    if (!value) throw new Error(`The server cannot be asked: ${name} is not set in this build`);
  }
};

const applicationCredentials = () => `Basic ${btoa(`${DATA.APPNAME}:${DATA.APPKEY}`)}`;

const bearer = (accessToken: string) => `Bearer ${accessToken}`;

const headersFor = (authorization: string, subdomain: string | null | undefined) => ({
  Accept: 'application/json',
  Authorization: authorization,
  // A header without a value would otherwise carry the text "null".
  'X-Subdomain': subdomain ?? '',
});

const readStore = <Value>(selector: (state: RootState) => Value): Value | undefined => {
  const store = getStore();
  return store && selector(store.getState());
};

const parse = <Reply>({ text }: HttpReply): Reply => JSON.parse(text);

/** For the replies that can end a session: a server that is out of order must not. */
const parseVerdict = <Reply>(reply: HttpReply): Reply => {
  if (reply.status >= SERVER_FAILURE) throw new Error(`Server returned ${reply.status} error`);
  return parse(reply);
};

/** What a reply says went wrong, if anything. */
export const errorOf = (reply: unknown) =>
  typeof reply === 'object' && reply !== null && 'error' in reply && reply.error ? reply.error : undefined;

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
  if (error || reply.status !== 200) throw new RefusedRequest(error);
  return response;
}

type TokenAnswer = { response: unknown; code: number };

const sendToServer = async (
  server: Server | null | undefined,
  method: string,
  path: string,
  body: RequestBody | undefined,
  accessToken: string | null,
  subdomain: string | null | undefined,
): Promise<TokenAnswer> => {
  chooseServer(server);
  const headers = {
    ...headersFor(accessToken ? bearer(accessToken) : applicationCredentials(), subdomain),
    ...NO_CACHE,
    ...(method === 'PUT' && { 'Content-Type': 'application/x-www-form-urlencoded' }),
  };
  const reply = await sendRequest(`${DATA.APIURL}${path}`, { method, headers, body });
  const { status: code, text, reason } = reply;
  if (code === 200 && text === '') return { response: null, code };
  if (code !== 200 && reason !== null) {
    throw code < SERVER_FAILURE ? new RefusedRequest(reason) : new Error(reason);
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

async function canConnectWithTokens(
  tokens: TokenReply,
  address: string | null,
  server?: Server | null,
): Promise<SignInAnswer> {
  chooseServer(server);
  const subdomain = tokens.subdomain || AuthSession.subdomain || readStore(subdomainSelector);
  const reply = await sendRequest(`${DATA.APIURL}/companyplans/canConnect/${address ?? ''}`, {
    method: 'GET',
    headers: {
      ...headersFor(bearer(tokens.access_token ?? ''), subdomain),
      'Content-Type': 'application/json',
    },
  });
  const answer = parseVerdict<SignInAnswer>(reply);
  return answer === 'ok' ? tokens : answer;
}

const publicAddress = async () => {
  try {
    const { status, text } = await sendRequest(settings.addressEchoUrl, { method: 'GET' });
    return status === 200 ? text.trim() : '';
  } catch {
    return '';
  }
};

/** Every new token has to pass: a company may admit certain addresses only, or have no seat left. */
async function canConnect(tokens: TokenReply, server?: Server | null): Promise<SignInAnswer> {
  const address = await publicAddress();
  if (address) {
    try {
      return await canConnectWithTokens(tokens, address, server);
    } catch {
      // The server decides without the address then.
    }
  }
  return canConnectWithTokens(tokens, null, server);
}

/** A refresh token is good once. When the admission check gets no answer, its successor takes its place. */
let renewed: { token: string | null; successor?: string } | undefined;

async function refreshToken(token: string | null, subdomain: string | null): Promise<SignInAnswer> {
  const server = readStore(serverSelector);
  chooseServer(server);
  const refresh_token = (renewed?.token === token && renewed.successor) || token;
  const reply = await askForTokens({ grant_type: 'refresh_token', refresh_token }, subdomain);
  const tokens = parseVerdict<TokenReply>(reply);
  if (!tokens.access_token) return tokens;
  renewed = { token, successor: tokens.refresh_token };
  return canConnect(tokens, server);
}

async function getAuthenticationToken(
  username: string,
  password: string,
  subdomain: string | null,
  server?: Server | null,
): Promise<SignInAnswer> {
  const tokens = await grantByPassword(username, password, subdomain, server);
  return tokens.access_token ? canConnect(tokens, server) : tokens;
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
  const { response } = await sendToServer(server, 'GET', path, null, tokens.access_token, subdomain);
  return response === 'ok' ? canConnect(tokens, server) : 'invalid_code';
}

/**
 * The one client of the platform's REST server. Requests for the signed-in user go through
 * `callWithTokenRefresh`.
 */
export const ApiClient = {
  sendWithoutToken,
  sendWithToken,
  refreshToken,
  getAuthenticationToken,
  getTwoAuthToken,
  canConnect,
  canConnectWithTokens,
};
