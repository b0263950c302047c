import { useState } from 'react';

import type { CustomFieldValue } from '#/core/profile/customFields';
import { type FormErrors, withoutEmpty } from '#/core/profile/formRules';
import { customFieldsGenerator, userSelector } from '#/core/profile/profileSelectors';
import { useAppSelector, useGeneratedSelector } from '#/core/store/hooks';

import { checkProfile, type CustomValues, type Details, toCustomValues, toDetails } from './profileForm';

interface Edits {
  details: Partial<Details>;
  customValues: CustomValues;
  errors: FormErrors;
}

const NO_EDITS: Edits = { details: {}, customValues: {}, errors: {} };

/** The stored profile with the learner's edits laid over it. They are dropped each time `isOpen` turns true. */
export function useProfileForm(isOpen: boolean) {
  const user = useAppSelector(userSelector);
  const customFields = useGeneratedSelector(customFieldsGenerator, undefined);
  const [edits, setEdits] = useState(NO_EDITS);
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen) setEdits(NO_EDITS);
  }

  const details = { ...toDetails(user), ...edits.details };
  const customValues = { ...toCustomValues(customFields), ...edits.customValues };

  const edit = (group: 'details' | 'customValues', key: string, value: CustomFieldValue) =>
    setEdits(before => ({
      ...before,
      [group]: { ...before[group], [key]: value },
      errors: withoutEmpty({ ...before.errors, [key]: null }),
    }));

  return {
    details,
    customFields,
    customValues,
    errors: edits.errors,
    isChanged: edits !== NO_EDITS,
    setDetail: (name: keyof Details) => (value: string) => edit('details', name, value),
    setCustomValue: (id: string) => (value: CustomFieldValue) => edit('customValues', id, value),
    /** Shows the errors and returns the key of the first. */
    validate() {
      const errors = checkProfile(details, customValues, customFields);
      setEdits({ ...edits, errors });
      return Object.keys(errors)[0];
    },
  };
}

export type ProfileForm = ReturnType<typeof useProfileForm>;
