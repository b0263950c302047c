import { ApiClient, type GrantedTokens, isGranted, type TokenReply } from '#/core/api/ApiClient';
import type { Server } from '#/core/config/settings';
import type { LoginState } from '#/core/session/authActions';

const parameterOf = (url: string, name: string) => {
  try {
    return new URL(url).searchParams.get(name) ?? '';
  } catch {
    return '';
  }
};

const PREFIX = 'token=';

/** Extracts the one-time token from a QR code's text, either bare or inside a link. */
export const readToken = (text: string): string =>
  text.startsWith(PREFIX) ? text.slice(PREFIX.length) : parameterOf(parameterOf(text, 'link'), 'token');

const SERVERS: readonly Server[] = ['aws', 'ovh'];

type Exchange = { tokens: GrantedTokens; server: Server };

/** Tries each server for the one-time token. Returns undefined if none knows it. */
export const exchangeToken = async (token: string): Promise<Exchange | undefined> => {
  const path = `/mobiles/getQrCodeUserInfos/${encodeURIComponent(token)}?customDomainFirst=1`;
  for (const server of SERVERS) {
    const tokens = await ApiClient.sendWithoutToken<TokenReply | null>('GET', path, null, null, server);
    if (isGranted(tokens)) return { tokens, server };
  }
  return undefined;
};

export type Authorization = Omit<LoginState, 'method'>;

/** Uses the company named in the tokens. */
export const toAuthorization = (tokens: GrantedTokens, server: Server): Authorization => ({
  accessToken: tokens.access_token,
  refreshToken: tokens.refresh_token,
  subdomain: tokens.subdomain ?? null,
  frontUrl: tokens.front_url ?? null,
  server,
});
