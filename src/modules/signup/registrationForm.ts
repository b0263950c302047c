import { i18n } from '#/core/i18n/i18n';
import type { CustomFieldFormItem, CustomFieldValue } from '#/core/profile/customFields';
import type { RegistrationForm } from '#/core/session/authActions';
import {
  arePasswordsMatching,
  getPasswordRequirementsMessage,
  validateEmail,
} from '#/core/session/passwordRules';

export const emptyForm = {
  email: '',
  password: '',
  confirmPassword: '',
  firstName: '',
  lastName: '',
  language: '',
};

export type FormValues = typeof emptyForm;
export type FieldName = keyof FormValues;

/** Keyed by field id. */
export type CustomValues = Record<string, CustomFieldValue>;

/** Messages keyed by field name or custom field id. */
export type FormErrors = Record<string, string>;

export const fieldNames = Object.keys(emptyForm) as FieldName[];

export type PasswordPolicy = { type: string; minimumLength: number };

const withoutEmpty = (errors: Record<string, string | null | undefined>): FormErrors =>
  Object.fromEntries(Object.entries(errors).filter((entry): entry is [string, string] => Boolean(entry[1])));

/** Validates the passwords while they are being typed. */
export const checkPasswords = (
  { password, confirmPassword }: FormValues,
  { type, minimumLength }: PasswordPolicy,
): FormErrors =>
  password === ''
    ? {}
    : withoutEmpty({
        password: getPasswordRequirementsMessage(password, type, minimumLength),
        confirmPassword: arePasswordsMatching(password, confirmPassword),
      });

const checkStandardField = (name: FieldName, value: string) => {
  if (value.trim() === '') return i18n.t('register_form.field_required');
  return name === 'email' && !validateEmail(value) ? i18n.t('register_form.mail_valid') : null;
};

const isShown = ({ type }: CustomFieldFormItem) =>
  ['short_text', 'text_dropdown', 'dropdown', 'date'].includes(type);

const checkCustomField = (
  { type, isRequired, options = [] }: CustomFieldFormItem,
  value?: CustomFieldValue,
) => {
  if (!value) return isRequired ? i18n.t('register_form.field_required') : null;
  const [, ...choices] = options;
  const isUnknownChoice = type === 'text_dropdown' && !choices.some(({ label }) => label === value);
  return isUnknownChoice ? i18n.t('register_form.invalid_custom_field_value') : null;
};

/** Validates the whole form. A custom field of an unsupported type is never required. */
export const checkForm = (
  values: FormValues,
  customValues: CustomValues,
  customFields: readonly CustomFieldFormItem[],
): FormErrors =>
  withoutEmpty({
    ...Object.fromEntries(
      customFields
        .filter(isShown)
        .map(field => [field.value, checkCustomField(field, customValues[field.value])]),
    ),
    ...Object.fromEntries(fieldNames.map(name => [name, checkStandardField(name, values[name])])),
  });

/** Converts the form to a request, with lower-case field names. */
export const toRegistration = (values: FormValues, customValues: CustomValues): RegistrationForm =>
  Object.fromEntries(
    Object.entries({ ...values, ...customValues }).map(([name, value]) => [name.toLowerCase(), value]),
  );
