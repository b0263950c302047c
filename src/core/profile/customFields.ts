import { type Numeric, type ServerList, valuesOf } from '#/core/api/values';

/** A company-defined user field, used in both the sign-up form and the profile. */
export type CustomField = {
  /** Forms support "short_text", "text_dropdown", "dropdown" and "date". */
  type: string;
  label: string;
  /** Keyed by option id. */
  options?: Record<string, { label: string }>;
  isRequired: boolean;
  /** The display value; for a choice, its label. */
  valueSelected?: string;
};
export type CustomFields = Record<string, CustomField>;

/** A date field holds a `Date` once picked. An empty string clears any field. */
export type CustomFieldValue = string | Date;

/** A form row. Its `value` is the field's id. */
export type CustomFieldFormItem = Omit<CustomField, 'options'> & {
  value: string;
  options?: { value: string; label: string }[];
};

/** The backend encodes booleans in several ways. */
export type ServerTruth = boolean | number | string | null;

export type ServerCustomField = {
  customfieldId: number;
  customfieldType: string;
  customfieldLabel: string;
  customfieldMandatory?: ServerTruth;
  selectedValue?: Numeric | false | null;
  customfieldchoices?: ServerList<{
    customfieldchoiceId: number;
    customfieldchoiceLabel: string;
    customfieldchoiceDisabled?: ServerTruth;
  }>;
};

const formatChoices = (choices: ServerCustomField['customfieldchoices']) =>
  Object.fromEntries(
    valuesOf(choices)
      .filter(choice => !choice.customfieldchoiceDisabled)
      .map(choice => [choice.customfieldchoiceId, { label: choice.customfieldchoiceLabel }]),
  );

export const formatUserCustomFields = (fields: ServerList<ServerCustomField> | undefined): CustomFields =>
  Object.fromEntries(
    valuesOf(fields).map(field => [
      field.customfieldId,
      {
        type: field.customfieldType,
        label: field.customfieldLabel,
        options: formatChoices(field.customfieldchoices),
        isRequired: Boolean(field.customfieldMandatory),
        valueSelected: field.selectedValue === false ? undefined : field.selectedValue?.toString(),
      },
    ]),
  );

/** Each row's first option means "no selection". */
export const toFormItems = (fields: CustomFields): CustomFieldFormItem[] =>
  Object.entries(fields).map(([id, { type, label, isRequired, valueSelected, options }]) => ({
    value: id,
    type,
    label: isRequired ? `${label} *` : label,
    isRequired,
    valueSelected,
    options: options && [
      { value: '', label },
      ...Object.entries(options).map(([choiceId, choice]) => ({ value: choiceId, label: choice.label })),
    ],
  }));

const requestKey = (id: string, type: string | undefined) => {
  if (type === 'date') return `customfielddate-${id}`;
  return type === 'text_dropdown' ? `customfield-${id}-text_dropdown` : `customfield-${id}`;
};

/** Converts form values, keyed by field id, to request fields. */
export const formatCustomFieldsToMiddleware = (
  fields: CustomFields | undefined,
  values: Record<string, unknown>,
): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(values).map(([id, value]) => [
      requestKey(id, fields?.[id]?.type),
      value instanceof Date ? value.toISOString() : value,
    ]),
  );
