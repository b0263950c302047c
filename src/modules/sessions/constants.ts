import type { FlagName } from '#/core/store/flags';
import type { Id } from '#/modules/learning';

export const SESSIONS_FLAGS = {
  loading: 'SESSIONS_LOADING',
  refreshing: 'SESSIONS_REFRESHING',
  error: 'SESSIONS_ERROR',
} as const;

/** Set while a registration for one of the module's sessions is being changed. */
export const getRegistrationFlag = (moduleId: number): FlagName => `REGISTRATION_${moduleId}_LOADING`;

export const UPCOMING_FLAGS = {
  loading: 'UPCOMING_SESSIONS_LOADING',
  refreshing: 'UPCOMING_SESSIONS_REFRESHING',
  error: 'UPCOMING_SESSIONS_ERROR',
} as const;

const SIGNATURE_PREFIXES = { FETCH_LOADING: 'FETCH_SIGNATURE', SAVE_LOADING: 'SAVE_SIGNATURE' };

export const getSignaturesFlagKey = (kind: keyof typeof SIGNATURE_PREFIXES, sessionId: Id): FlagName =>
  `${SIGNATURE_PREFIXES[kind]}_${sessionId}_LOADING`;
