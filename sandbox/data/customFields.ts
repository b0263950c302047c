/**
 * Holds custom profile fields as plain data in one shape: a set of four and an empty set. The two
 * dropdown types carry choices built by a small helper, while the date and short text fields have
 * an empty list.
 */
export interface CustomField {
  customfieldId: number;
  customfieldType: 'short_text' | 'text_dropdown' | 'dropdown' | 'date';
  customfieldLabel: string;
  customfieldMandatory: boolean;
  atSignUp: boolean;
  customfieldchoices: {
    customfieldchoiceId: number;
    customfieldchoiceLabel: string;
    customfieldchoiceDisabled: boolean;
  }[];
}

/**
 * Numbers the choices from firstId in list order, enabled labels first: 120 with four labels and
 * one disabled gives 120 to 124, with Overseas at 124. Inserting a label shifts the ids after it.
 * Disabling goes by label, so a label in both lists would come out disabled twice.
 */
const choices = (firstId: number, labels: string[], disabled: string[] = []) =>
  [...labels, ...disabled].map((label, index) => ({
    customfieldchoiceId: firstId + index,
    customfieldchoiceLabel: label,
    customfieldchoiceDisabled: disabled.includes(label),
  }));

/**
 * Learner records store their values under these ids, so an id changed here must change there too.
 */
export const accountFields: CustomField[] = [
  {
    customfieldId: 7,
    customfieldType: 'date',
    customfieldLabel: 'First day at work',
    customfieldMandatory: false,
    atSignUp: true,
    customfieldchoices: [],
  },
  {
    customfieldId: 9,
    customfieldType: 'text_dropdown',
    customfieldLabel: 'Store',
    customfieldMandatory: false,
    atSignUp: true,
    customfieldchoices: choices(90, ['Bergen', 'Leeds', 'Lyon', 'Porto', 'Utrecht']),
  },
  {
    customfieldId: 12,
    customfieldType: 'dropdown',
    customfieldLabel: 'Region',
    customfieldMandatory: true,
    atSignUp: true,
    customfieldchoices: choices(120, ['North', 'South', 'East', 'West'], ['Overseas']),
  },
  {
    customfieldId: 15,
    customfieldType: 'short_text',
    customfieldLabel: 'Staff number',
    customfieldMandatory: false,
    atSignUp: false,
    customfieldchoices: [],
  },
];

export const companyFields: CustomField[] = [];
