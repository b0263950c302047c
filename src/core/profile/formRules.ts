import { i18n } from '#/core/i18n/i18n';
import type { CustomFieldFormItem, CustomFieldValue } from '#/core/profile/customFields';
import { arePasswordsMatching, getPasswordRequirementsMessage } from '#/core/session/passwordRules';

/** Messages keyed by field name or custom field id. */
export type FormErrors = Record<string, string>;

type PasswordPolicy = { type: string; minimumLength: number; repeatedCharacterLimit?: number };

export const withoutEmpty = (errors: Record<string, string | null | undefined>): FormErrors =>
  Object.fromEntries(Object.entries(errors).filter((entry): entry is [string, string] => Boolean(entry[1])));

/** Validates the passwords while they are being typed. */
export const checkPasswords = (
  { password, confirmPassword }: { password: string; confirmPassword: string },
  { type, minimumLength, repeatedCharacterLimit }: PasswordPolicy,
): FormErrors =>
  password === ''
    ? {}
    : withoutEmpty({
        password: getPasswordRequirementsMessage(password, type, minimumLength, repeatedCharacterLimit),
        confirmPassword: arePasswordsMatching(password, confirmPassword),
      });

/** The kinds of custom fields that the forms can show. */
const SHOWN_TYPES = ['short_text', 'text_dropdown', 'dropdown', 'date'];

export const checkCustomField = (
  { type, isRequired, options = [] }: CustomFieldFormItem,
  value?: CustomFieldValue,
) => {
  if (!SHOWN_TYPES.includes(type)) return null;
  if (!value) return isRequired ? i18n.t('register_form.field_required') : null;
  const [, ...choices] = options;
  const isUnknownChoice = type === 'text_dropdown' && !choices.some(({ label }) => label === value);
  return isUnknownChoice ? i18n.t('register_form.invalid_custom_field_value') : null;
};
