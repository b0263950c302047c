import { api } from '#/core/api/api';
import { i18n } from '#/core/i18n/i18n';
import {
  passwordBannedListSelector,
  passwordRepeatedCharLimitSelector,
  passwordReuseLimitSelector,
} from '#/core/session/authenticationSelectors';
import { checkConsecutiveCharacters } from '#/core/session/passwordRules';
import { type Saga, select } from '#/core/store/effects';

/** Checks a new password against the rules that not every form checks while it is typed. Returns the shown error. */
export function* findPolicyError(password: string): Saga<string | undefined> {
  const limit = yield* select(passwordRepeatedCharLimitSelector);
  if (limit > 0 && checkConsecutiveCharacters(password, limit)) {
    return i18n.t('password_error_messages.repeated_char', { nb: limit });
  }
  const nb = yield* select(passwordReuseLimitSelector);
  if (nb > 0 && (yield* api.post('/users/isPasswordAlreadyUsedByUser', { password }))) {
    return i18n.t('password_error_messages.password_already_used', { nb });
  }
  const banned = yield* select(passwordBannedListSelector);
  if (banned > 0 && (yield* api.post('/users/isBannedPassword', { password }))) {
    return i18n.t('password_error_messages.password_dictionary');
  }
  return undefined;
}
