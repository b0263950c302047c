import { randomBytes } from 'node:crypto';
import type { Learner } from './data/learners';
import { learnerById } from './learners';
import type { State } from './state';

const ACCESS_TOKEN_SECONDS = 3600;

const randomToken = () => randomBytes(24).toString('base64url');

export const grantTokens = (state: State, learner: Learner) => {
  const session = {
    learnerId: learner.id,
    accessToken: randomToken(),
    refreshToken: randomToken(),
    expiresAt: Date.now() + ACCESS_TOKEN_SECONDS * 1000,
  };
  state.sessions.push(session);
  return {
    access_token: session.accessToken,
    refresh_token: session.refreshToken,
    token_type: 'Bearer',
    expires_in: ACCESS_TOKEN_SECONDS,
  };
};

/** A single-use token that is exchanged for the learner's access and refresh tokens. */
export const createOneTimeToken = (state: State, { username }: Learner) => {
  const token = randomToken();
  state.oneTimeTokens.set(token, username);
  return token;
};

/** A refresh token can be used once. */
export const learnerByRefreshToken = (state: State, refreshToken: string) => {
  const session = state.sessions.find(candidate => candidate.refreshToken === refreshToken);
  if (!session) return undefined;
  session.refreshToken = null;
  return learnerById(state, session.learnerId);
};

export const learnerByAccessToken = (state: State, accessToken: string) => {
  const session = state.sessions.find(candidate => candidate.accessToken === accessToken);
  return session && session.expiresAt > Date.now() ? learnerById(state, session.learnerId) : undefined;
};
