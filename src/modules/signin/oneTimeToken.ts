import { ApiClient, type GrantedTokens, isGranted, type TokenReply } from '#/core/api/ApiClient';
import type { Server } from '#/core/config/settings';
import type { LoginState } from '#/core/session/authActions';

const parameterOf = (address: string, name: string) => {
  try {
    return new URL(address).searchParams.get(name) ?? '';
  } catch {
    return '';
  }
};

const PREFIX = 'token=';

/** The one-time token in the text of a QR code: by itself, or in the link that opens the application. */
export const readToken = (text: string): string =>
  text.startsWith(PREFIX) ? text.slice(PREFIX.length) : parameterOf(parameterOf(text, 'link'), 'token');

const SERVERS: readonly Server[] = ['aws', 'ovh'];

type Exchange = { tokens: GrantedTokens; server: Server };

/** The learner's tokens for a one-time token, from the server that knows it; nothing when none does. */
export const exchangeToken = async (token: string): Promise<Exchange | undefined> => {
  const path = `/mobiles/getQrCodeUserInfos/${encodeURIComponent(token)}?customDomainFirst=1`;
  for (const server of SERVERS) {
    const tokens = await ApiClient.sendWithoutToken<TokenReply | null>('GET', path, null, null, server);
    if (isGranted(tokens)) return { tokens, server };
  }
  return undefined;
};

export type Authorization = Omit<LoginState, 'method'>;

/** For the company that the tokens themselves name. */
export const toAuthorization = (tokens: GrantedTokens, server: Server): Authorization => ({
  accessToken: tokens.access_token,
  refreshToken: tokens.refresh_token,
  subdomain: tokens.subdomain ?? null,
  frontUrl: tokens.front_url ?? null,
  server,
});
