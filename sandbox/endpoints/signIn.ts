/*
 * Signs learners in by password, refresh token or one-time token, and answers the checks made once
 * they are signed in. All three ways end in grantTokens. The two grant functions return their
 * refusals as replies with status 400 and an error code in JSON instead of throwing them. The
 * counter failedSignIns ties the password steps together: refuseWrongPassword raises it, isLocked
 * reads it and a successful sign-in sets it back to zero.
 */
import { isIP } from 'node:net';
import type { Company } from '../data/companies';
import type { Learner } from '../data/learners';
import { application, applicationOfCompany, signedIn } from '../http/access';
import { type Fields, oneOf, text } from '../http/fields';
import { malformed } from '../http/refusal';
import { Reply } from '../http/reply';
import { type Call, route } from '../http/router';
import { learnerByName, learnerOf } from '../learners';
import { grantTokens, learnerByRefreshToken } from '../sessions';
import type { State } from '../state';

const refuseGrant = (error: string, details: object = {}) =>
  new Reply(JSON.stringify({ error, ...details }), 'application/json', 400);

const WRONG_CREDENTIALS = 'invalid_grant';
const NOT_ALLOWED = 'access_denied';

/**
 * Counts the failure first, then reports what is left. With a limit of 5, the third failure leaves
 * 2 attempts; the fifth leaves 0 and changes the reason to the reached limit. A null limit gives
 * the plain error, though the failure is still counted.
 */
const refuseWrongPassword = (learner: Learner, { attemptsBeforeLock }: Company) => {
  learner.failedSignIns += 1;
  if (attemptsBeforeLock === null) return refuseGrant(WRONG_CREDENTIALS);
  const attemptsRemaining = Math.max(attemptsBeforeLock - learner.failedSignIns, 0);
  const reason = attemptsRemaining === 0 ? 'failed_login_attempt_limit_reached' : 'failed_login_attempt_left';
  return refuseGrant(NOT_ALLOWED, { reason, attemptsRemaining });
};

/**
 * A null limit means that no number of failures locks the account. A count equal to the limit
 * already does.
 */
const isLocked = ({ failedSignIns }: Learner, { attemptsBeforeLock }: Company) =>
  attemptsBeforeLock !== null && failedSignIns >= attemptsBeforeLock;

/**
 * The order of the checks decides the answer. The lock comes before the password, so even the
 * right password does not open a locked account. The account's status comes after the password, so
 * it is told only to someone who knows the password.
 */
const grantByPassword = (state: State, company: Company, form: Fields) => {
  const learner = learnerOf(company, state, text(form, 'username'));
  const password = text(form, 'password');
  if (!learner) return refuseGrant(WRONG_CREDENTIALS);
  if (isLocked(learner, company)) {
    return refuseGrant(NOT_ALLOWED, { reason: 'failed_login_attempt_limit_reached', attemptsRemaining: 0 });
  }
  if (learner.password !== password) return refuseWrongPassword(learner, company);
  // An account that is still not_activated gives the reason user_not_activated. The failure
  // counter stays as it is on this path.
  if (learner.account !== 'active') return refuseGrant(NOT_ALLOWED, { reason: `user_${learner.account}` });
  learner.failedSignIns = 0;
  return grantTokens(state, learner);
};

const grantByRefreshToken = (state: State, company: Company, form: Fields) => {
  const learner = learnerByRefreshToken(state, text(form, 'refresh_token'));
  // An unknown token leaves the learner undefined, which fails this comparison too, so it gets the
  // same answer as a token from another company.
  if (learner?.company !== company.subdomain) return refuseGrant(WRONG_CREDENTIALS);
  return grantTokens(state, learner);
};

/**
 * An admission set on the state applies to everybody; the learner's own counts when that one is
 * null or undefined.
 */
const admit = ({ state, learner }: Call & { learner: Learner }) => state.admission ?? learner.admission;

export const signInEndpoints = [
  route('POST', '/oauth/token', applicationOfCompany, ({ state, company, body: { fields } }) =>
    oneOf(fields, 'grant_type', ['password', 'refresh_token']) === 'password'
      ? grantByPassword(state, company, fields)
      : grantByRefreshToken(state, company, fields),
  ),
  route('GET', '/users/isTwoAuthValid/:code', signedIn, ({ learner, param }) =>
    learner.twoFactorCode !== '' && param('code') === learner.twoFactorCode ? 'ok' : 'ko',
  ),
  route('GET', '/companyplans/canConnect/', signedIn, admit),
  route('GET', '/companyplans/canConnect/:address', signedIn, call => {
    // isIP returns 4 or 6 for an address and 0 for other text.
    if (isIP(call.param('address')) === 0) throw malformed(`"${call.param('address')}" is no IP address`);
    return admit(call);
  }),
  route('GET', '/mobiles/getQrCodeUserInfos/:token', application, ({ state, companies, origin, param }) => {
    const learner = learnerByName(state, state.oneTimeTokens.get(param('token')));
    const company = companies.find(({ subdomain }) => subdomain === learner?.company);
    // An unknown token is answered with an empty object, not with an error.
    if (!learner || !company) return {};
    // Removed before the tokens are granted, so a code works once. A token that leads to no
    // learner or company is left in place.
    state.oneTimeTokens.delete(param('token'));
    return { ...grantTokens(state, learner), subdomain: company.subdomain, front_url: `${origin}/front` };
  }),
];
