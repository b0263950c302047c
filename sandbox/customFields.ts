import type { Company } from './data/companies';
import type { CustomField } from './data/customFields';
import { type Fields, text } from './http/fields';
import { malformed } from './http/refusal';

const KEY = /^customfield(date)?-(\d+)(-text_dropdown)?$/;

const keyOf = ({ customfieldId, customfieldType }: CustomField) => {
  if (customfieldType === 'date') return `customfielddate-${customfieldId}`;
  return `customfield-${customfieldId}${customfieldType === 'text_dropdown' ? '-text_dropdown' : ''}`;
};

const readDate = (name: string, value: string) => {
  const [day] = /^\d{4}-\d{2}-\d{2}(?=$|[T ])/.exec(value) ?? [];
  if (!day) throw malformed(`Field "${name}" must be a date such as 2026-05-04, not "${value}"`);
  return day.replaceAll('-', '/');
};

const readChoice = (name: string, value: string, { customfieldType, customfieldchoices }: CustomField) => {
  const choice = customfieldchoices.find(({ customfieldchoiceId, customfieldchoiceLabel }) =>
    customfieldType === 'dropdown' ? String(customfieldchoiceId) === value : customfieldchoiceLabel === value,
  );
  if (!choice || choice.customfieldchoiceDisabled)
    throw malformed(`Field "${name}" has no choice "${value}"`);
  return choice.customfieldchoiceLabel;
};

const shownValue = (name: string, value: string, field: CustomField) => {
  if (value === '' || field.customfieldType === 'short_text') return value;
  return field.customfieldType === 'date' ? readDate(name, value) : readChoice(name, value, field);
};

/** Reads a form's custom fields as display values, keyed by id. */
export const readCustomFields = (form: Fields, { customFields }: Company) => {
  const names = Object.keys(form).filter(name => name.startsWith('customfield'));
  return Object.fromEntries(
    names.map(name => {
      const [, , id = ''] = KEY.exec(name) ?? [];
      const field = customFields.find(({ customfieldId }) => String(customfieldId) === id);
      if (!field || keyOf(field) !== name) throw malformed(`There is no custom field "${name}"`);
      return [id, shownValue(name, text(form, name), field)];
    }),
  );
};
