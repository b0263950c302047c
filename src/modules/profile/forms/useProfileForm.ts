import { useState } from 'react';

import type { CustomFieldValue } from '#/core/profile/customFields';
import { type FormErrors, withoutEmpty } from '#/core/profile/formRules';
import { customFieldsGenerator, unsavedEditsSelector, userSelector } from '#/core/profile/profileSelectors';
import type { ProfileEdits } from '#/core/profile/profileTypes';
import { useAppSelector, useGeneratedSelector } from '#/core/store/hooks';

import { checkProfile, type Details, toCustomValues, toDetails } from './profileForm';

const NO_EDITS: ProfileEdits = { details: {}, customValues: {} };

/**
 * The stored profile with the learner's edits laid over it. Each time `isOpen` turns true, it starts with the
 * edits that could not be saved, or with none.
 */
export function useProfileForm(isOpen: boolean) {
  const user = useAppSelector(userSelector);
  const customFields = useGeneratedSelector(customFieldsGenerator, undefined);
  const unsavedEdits = useAppSelector(unsavedEditsSelector);
  const [edits, setEdits] = useState(NO_EDITS);
  const [errors, setErrors] = useState<FormErrors>({});
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen) {
      setEdits(unsavedEdits ?? NO_EDITS);
      setErrors({});
    }
  }

  const details = { ...toDetails(user), ...edits.details };
  const customValues = { ...toCustomValues(customFields), ...edits.customValues };

  const edit = (group: keyof ProfileEdits, key: string, value: CustomFieldValue) => {
    setEdits(before => ({ ...before, [group]: { ...before[group], [key]: value } }));
    setErrors(before => withoutEmpty({ ...before, [key]: null }));
  };

  return {
    details,
    customFields,
    customValues,
    edits,
    errors,
    isChanged: edits !== NO_EDITS,
    setDetail: (name: keyof Details) => (value: string) => edit('details', name, value),
    setCustomValue: (id: string) => (value: CustomFieldValue) => edit('customValues', id, value),
    /** Shows the errors and returns the key of the first. */
    validate() {
      const found = checkProfile(details, customValues, customFields);
      setErrors(found);
      return Object.keys(found)[0];
    },
  };
}

export type ProfileForm = ReturnType<typeof useProfileForm>;
