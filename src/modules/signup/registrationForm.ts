import { i18n } from '#/core/i18n/i18n';
import type { CustomFieldFormItem, CustomFieldValue } from '#/core/profile/customFields';
import { checkCustomField, type FormErrors, withoutEmpty } from '#/core/profile/formRules';
import type { RegistrationForm } from '#/core/session/authActions';
import { validateEmail } from '#/core/session/passwordRules';

export const emptyForm = {
  email: '',
  password: '',
  confirmPassword: '',
  firstName: '',
  lastName: '',
  language: '',
};

type FormValues = typeof emptyForm;
export type FieldName = keyof FormValues;

/** Keyed by field id. */
export type CustomValues = Record<string, CustomFieldValue>;

export const fieldNames = Object.keys(emptyForm) as FieldName[];

const checkStandardField = (name: FieldName, value: string) => {
  if (value.trim() === '') return i18n.t('register_form.field_required');
  return name === 'email' && !validateEmail(value) ? i18n.t('register_form.mail_valid') : null;
};

export const checkForm = (
  values: FormValues,
  customValues: CustomValues,
  customFields: readonly CustomFieldFormItem[],
): FormErrors =>
  withoutEmpty({
    ...Object.fromEntries(
      customFields.map(field => [field.value, checkCustomField(field, customValues[field.value])]),
    ),
    ...Object.fromEntries(fieldNames.map(name => [name, checkStandardField(name, values[name])])),
  });

/** Converts the form to a request, with lower-case field names. */
export const toRegistration = (values: FormValues, customValues: CustomValues): RegistrationForm =>
  Object.fromEntries(
    Object.entries({ ...values, email: values.email.trim(), ...customValues }).map(([name, value]) => [
      name.toLowerCase(),
      value,
    ]),
  );
