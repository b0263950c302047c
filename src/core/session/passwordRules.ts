import { i18n } from '#/core/i18n/i18n';
import {
  regexContainsAlphaNum,
  regexContainsDigit,
  regexContainsSpecialChar,
  regexIsEmailValid,
} from '#/core/session/regexes';

const MAXIMUM_LENGTH = 50;

type PasswordProblem =
  'empty' | 'mismatch' | 'too_short' | 'too_long' | 'no_num' | 'no_letter' | 'no_special';

const hasLetterAndDigit = (password: string) =>
  regexContainsAlphaNum.test(password) && regexContainsDigit.test(password);

/** The type is "simple", "alphanum" or "special"; any other counts as "simple". */
export const checkPassword = (
  minimumLength: number,
  type: string,
  password: string,
  confirmation: string,
): true | PasswordProblem => {
  if (!password || !confirmation) return 'empty';
  if (password !== confirmation) return 'mismatch';
  if (password.length < minimumLength) return 'too_short';
  if (password.length > MAXIMUM_LENGTH) return 'too_long';
  if (type !== 'alphanum' && type !== 'special') return true;
  if (!regexContainsDigit.test(password)) return 'no_num';
  if (!regexContainsAlphaNum.test(password)) return 'no_letter';
  if (type === 'special' && !regexContainsSpecialChar.test(password)) return 'no_special';
  return true;
};

const getTypeMessage = (type: string) => {
  if (type === 'alphanum') return i18n.t('password_error_messages.alphanum');
  if (type === 'special') return i18n.t('password_error_messages.special');
  return i18n.t('password_error_messages.simple');
};

/** The error message for a password and its confirmation; empty if they are valid. */
export const getPasswordErrorMessage = (
  minimumLength: number,
  type: string,
  password: string,
  confirmation: string,
): string => {
  const result = checkPassword(minimumLength, type, password, confirmation);
  if (result === true) return '';
  if (result === 'mismatch') return i18n.t('password_error_messages.mismatch');
  return `${i18n.t('password_error_messages.chars_min', { nb: minimumLength })} ${getTypeMessage(type)}`;
};

/** Whether a character repeats more than `limit` times in a row. Ignores line breaks. */
export const checkConsecutiveCharacters = (text: string | null | undefined, limit: number): boolean =>
  new RegExp(`(.)\\1{${limit}}`, 'u').test(text ?? '');

/** The message for the first rule that the password breaks; empty if it breaks none. */
export const getPasswordRequirementsMessage = (
  password: string,
  type: string | null | undefined,
  minimumLength: number,
  repeatedCharacterLimit = 0,
): string | undefined => {
  if (!type) return undefined;
  if (!password.trim()) return i18n.t('register_form.field_required');
  if (password.length < minimumLength) {
    return i18n.t('password_error_messages.chars_min', { nb: minimumLength });
  }
  if (type === 'alphanum' && !hasLetterAndDigit(password)) {
    return i18n.t('password_error_messages.alphanum');
  }
  if (type === 'special' && !(hasLetterAndDigit(password) && regexContainsSpecialChar.test(password))) {
    return i18n.t('password_error_messages.special');
  }
  if (repeatedCharacterLimit > 0 && checkConsecutiveCharacters(password, repeatedCharacterLimit)) {
    return i18n.t('password_error_messages.repeated_char', { nb: repeatedCharacterLimit });
  }
  return '';
};

export const arePasswordsMatching = (password: string, confirmation: string): string | null =>
  password.trim() === confirmation.trim() ? null : i18n.t('password_error_messages.mismatch');

/** Ignores spaces around the address, which the forms remove when sending it. */
export const validateEmail = (email: string | null | undefined): boolean =>
  regexIsEmailValid.test((email ?? '').trim().toLowerCase());
