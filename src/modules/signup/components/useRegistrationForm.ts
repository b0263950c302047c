import { useState } from 'react';

import type { CustomFieldValue } from '#/core/profile/customFields';
import { checkPasswords, type FormErrors } from '#/core/profile/formRules';
import { registerUser } from '#/core/session/authActions';
import { passwordMinLengthSelector, passwordTypeSelector } from '#/core/session/authenticationSelectors';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';

import { checkForm, type CustomValues, emptyForm, type FieldName, toRegistration } from '../registrationForm';
import { authCustomFieldsGenerator } from '../selectors';

const without = (errors: FormErrors, ...names: string[]): FormErrors =>
  Object.fromEntries(Object.entries(errors).filter(([name]) => !names.includes(name)));

/** The sign-up form's values, errors and submit handler. */
export function useRegistrationForm() {
  const dispatch = useAppDispatch();
  const [selectCustomFields] = useState(authCustomFieldsGenerator);
  const customFields = useAppSelector(selectCustomFields);
  const policy = {
    type: useAppSelector(passwordTypeSelector),
    minimumLength: useAppSelector(passwordMinLengthSelector),
  };
  const [values, setValues] = useState(emptyForm);
  const [customValues, setCustomValues] = useState<CustomValues>({});
  const [errorsWhenSent, setErrorsWhenSent] = useState<FormErrors>({});

  const errors = { ...errorsWhenSent, ...checkPasswords(values, policy) };

  const change = (name: FieldName, value: string) => {
    const isPassword = name === 'password' || name === 'confirmPassword';
    setErrorsWhenSent(before =>
      isPassword ? without(before, 'password', 'confirmPassword') : without(before, name),
    );
    setValues(before => ({ ...before, [name]: value }));
  };

  const changeCustom = (id: string, value: CustomFieldValue) => {
    setErrorsWhenSent(before => without(before, id));
    setCustomValues(before => ({ ...before, [id]: value }));
  };

  /** Submits the form, or returns its validation errors. */
  const submit = (): FormErrors => {
    const found = { ...errors, ...checkForm(values, customValues, customFields) };
    setErrorsWhenSent(found);
    if (Object.keys(found).length === 0) dispatch(registerUser(toRegistration(values, customValues)));
    return found;
  };

  return { values, customValues, customFields, errors, change, changeCustom, submit };
}

export type RegistrationFormState = ReturnType<typeof useRegistrationForm>;
