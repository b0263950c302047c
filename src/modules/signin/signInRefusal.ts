import type { SignInAnswer } from '#/core/api/ApiClient';
import { i18n } from '#/core/i18n/i18n';
import type { TextKey } from '#/translations/table';

/** Messages for a rejected password grant. */
const reasonKeys = new Map<string, TextKey>([
  ['failed_login_attempt_left', 'login_errors.login_attempts'],
  ['failed_login_attempt_limit_reached', 'login_errors.login_attempts_reached'],
  ['user_not_activated', 'login_errors.user_not_activated'],
  ['user_suspended', 'login_errors.user_suspended'],
]);

/** Messages for a failed admission check. */
const codeKeys = new Map<string, TextKey>([
  ['NOT_ALLOWED_IP', 'login_errors.blocked_ip'],
  ['ACTIVE_EXCEEDED', 'login_errors.max_users_limit_reached'],
  ['CREDIT_EXCEEDED', 'login_errors.max_users_limit_reached'],
  ['invalid_code', 'login_errors.invalid_code'],
  ['EXPIRED_SURF_NON_ADMIN', 'login_errors.expired_plan'],
  ['EXPIRED_SURF_ADMIN', 'login_errors.expired_plan'],
]);

const getKey = (answer: SignInAnswer): TextKey | undefined => {
  if (typeof answer === 'string') return codeKeys.get(answer);
  if (answer?.error === 'invalid_grant') return 'login_errors.wrong_credentials';
  return reasonKeys.get(answer?.reason ?? '');
};

/** The user-facing message for a rejected sign-in. `unknownKey` names the one for an unknown reason. */
export const getRefusalMessage = (
  answer: SignInAnswer,
  unknownKey: TextKey = 'something_went_wrong',
): string => {
  const number = typeof answer === 'object' ? answer?.attemptsRemaining : undefined;
  return i18n.t(getKey(answer) ?? unknownKey, { number });
};
