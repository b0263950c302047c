import { i18n } from '#/core/i18n/i18n';
import type { CustomFieldFormItem } from '#/core/profile/customFields';
import { checkCustomField, type FormErrors, withoutEmpty } from '#/core/profile/formRules';
import type { ProfileEdits, UserDetails } from '#/core/profile/profileTypes';
import { validateEmail } from '#/core/session/passwordRules';

export type Details = Record<keyof UserDetails, string>;

/** Keyed by field id. */
type CustomValues = ProfileEdits['customValues'];

export const toDetails = (user: UserDetails): Details => ({
  email: user.email || '',
  firstname: user.firstname || '',
  lastname: user.lastname || '',
  phonenumber: user.phonenumber || '',
  timezone: user.timezone || '',
  description: user.description || '',
});

const toFormValue = ({ type, valueSelected, options = [] }: CustomFieldFormItem) => {
  if (type === 'date') return undefined;
  if (type !== 'dropdown' && type !== 'text_dropdown') return valueSelected;
  const choice = options.find(({ value, label }) => value !== '' && label === valueSelected);
  return type === 'dropdown' ? choice?.value : choice?.label;
};

/**
 * The stored values that the form starts from. Dates and choices that are no longer offered are left out, so
 * that saving doesn't overwrite them.
 */
export const toCustomValues = (fields: readonly CustomFieldFormItem[]): CustomValues =>
  Object.fromEntries(
    fields.flatMap(field => {
      const value = toFormValue(field);
      return value ? [[field.value, String(value)]] : [];
    }),
  );

export const checkRequired = (value: string) =>
  value.trim() ? null : i18n.t('register_form.field_required');

/** Custom fields come first among the keys, as integer keys do. */
export const checkProfile = (
  { email, firstname, lastname }: Details,
  customValues: CustomValues,
  fields: readonly CustomFieldFormItem[],
): FormErrors =>
  withoutEmpty({
    ...Object.fromEntries(
      fields.map(field => [field.value, checkCustomField(field, customValues[field.value])]),
    ),
    email: email.trim() && !validateEmail(email) ? i18n.t('register_form.mail_valid') : null,
    firstname: checkRequired(firstname),
    lastname: checkRequired(lastname),
  });
