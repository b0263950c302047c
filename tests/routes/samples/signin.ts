/*
 * Samples of signing in and of the steps around it. The last three leave `signedOut` unset, so
 * they run with a user.
 */
import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'Login', signedOut: true, shows: 'What is your platform URL?' },
  { route: 'ForgottenCompany', signedOut: true },
  { route: 'ForgottenPassword', signedOut: true },
  { route: 'SSOScreen', signedOut: true },
  { route: 'Redirection' },
  { route: 'PasswordChange', params: { passwordExpired: true } },
  { route: 'TermsOfUse', params: {} },
];
