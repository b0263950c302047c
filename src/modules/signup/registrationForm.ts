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

/** By the id of the field. */
export type CustomValues = Record<string, CustomFieldValue>;

/** Messages by the name of a field or the id of a custom one. */
export type FormErrors = Record<string, string>;

export const fieldNames = Object.keys(emptyForm) as FieldName[];

export type PasswordPolicy = { type: string; minimumLength: number };

const withoutEmpty = (errors: Record<string, string | null | undefined>): FormErrors =>
  Object.fromEntries(Object.entries(errors).filter((entry): entry is [string, string] => Boolean(entry[1])));

/** What can be said about the passwords while they are being typed. */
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

/** What keeps the form from being sent. A custom field that the form cannot show asks for nothing. */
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

/** The form as the registration takes it: every name in lower case. */
export const toRegistration = (values: FormValues, customValues: CustomValues): RegistrationForm =>
  Object.fromEntries(
    Object.entries({ ...values, ...customValues }).map(([name, value]) => [name.toLowerCase(), value]),
  );
