/** The fields that a company adds to its users' records, in the sign-up form and in the profile alike. */
export type CustomField = {
  /** The forms know "short_text", "text_dropdown", "dropdown" and "date". */
  type: string;
  label: string;
  /** By the id of the choice. */
  options?: Record<string, { label: string }>;
  isRequired: boolean;
  /** As it is shown: a choice by its label. */
  valueSelected?: string;
};
export type CustomFields = Record<string, CustomField>;

/** A date field holds a date once one is picked; an empty text empties any field. */
export type CustomFieldValue = string | Date;

/** One row of a form; its value is the id of the field. */
export type CustomFieldFormItem = Omit<CustomField, 'options'> & {
  value: string;
  options?: { value: string; label: string }[];
};

/** The server writes yes and no in several ways. */
export type ServerTruth = boolean | number | string | null;

export type ServerCustomField = {
  customfieldId: number;
  customfieldType: string;
  customfieldLabel: string;
  customfieldMandatory?: ServerTruth;
  selectedValue?: string | null;
  customfieldchoices?:
    | {
        customfieldchoiceId: number;
        customfieldchoiceLabel: string;
        customfieldchoiceDisabled?: ServerTruth;
      }[]
    | null;
};

const formatChoices = (choices: ServerCustomField['customfieldchoices']) =>
  Object.fromEntries(
    (choices ?? [])
      .filter(choice => !choice.customfieldchoiceDisabled)
      .map(choice => [choice.customfieldchoiceId, { label: choice.customfieldchoiceLabel }]),
  );

export const formatUserCustomFields = (
  fields: readonly ServerCustomField[] | null | undefined,
): CustomFields =>
  Object.fromEntries(
    (fields ?? []).map(field => [
      field.customfieldId,
      {
        type: field.customfieldType,
        label: field.customfieldLabel,
        options: formatChoices(field.customfieldchoices),
        isRequired: Boolean(field.customfieldMandatory),
        valueSelected: field.selectedValue ?? undefined,
      },
    ]),
  );

/** The first option of a row stands for no choice. */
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

/** The values of a form, given by the ids of the fields, as a request carries them. */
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
