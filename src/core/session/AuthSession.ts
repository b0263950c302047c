import type { Server } from '#/core/config/settings';

/** In-memory session data, including what the sign-in screens learn about a company. Never persisted. */
type AuthSessionRecord = {
  subdomain: string | null;
  sso_url: string | null;
  allowed_auths: readonly string[];
  front_url: string | null;
  server: Server | null;
  partnerId: string | number | null;
  is_token_refreshing: boolean;
  is_company_infos_fetching: boolean;
  /** Changes whenever the stored user does. */
  session_number: number;
};

export const AuthSession: AuthSessionRecord = {
  subdomain: null,
  sso_url: null,
  allowed_auths: [],
  front_url: null,
  server: null,
  partnerId: null,
  is_token_refreshing: false,
  is_company_infos_fetching: false,
  session_number: 0,
};

/** Returns a function that checks whether the same user is still signed in. */
export const rememberSession = () => {
  const { session_number } = AuthSession;
  return () => AuthSession.session_number === session_number;
};

/** Invalidates work still in flight for the previous user. */
export const startNewSession = () => {
  AuthSession.session_number += 1;
  AuthSession.is_token_refreshing = false;
  AuthSession.is_company_infos_fetching = false;
};
