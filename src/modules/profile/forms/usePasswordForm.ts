import { useEffect, useState } from 'react';

import { checkPasswords, type FormErrors, withoutEmpty } from '#/core/profile/formRules';
import { EventBus } from '#/core/services/EventBus';
import {
  passwordMinLengthSelector,
  passwordRepeatedCharLimitSelector,
  passwordTypeSelector,
} from '#/core/session/authenticationSelectors';
import { useAppSelector } from '#/core/store/hooks';

import { checkRequired } from './profileForm';

const EMPTY = { existingPassword: '', password: '', confirmPassword: '' };

export type PasswordField = keyof typeof EMPTY;

export function usePasswordForm() {
  const policy = {
    type: useAppSelector(passwordTypeSelector),
    minimumLength: useAppSelector(passwordMinLengthSelector),
    repeatedCharacterLimit: useAppSelector(passwordRepeatedCharLimitSelector),
  };
  const [values, setValues] = useState(EMPTY);
  const [errorsWhenSent, setErrorsWhenSent] = useState<FormErrors>({});
  const [isExistingWrong, setIsExistingWrong] = useState(false);

  useEffect(() => {
    const subscription = EventBus.subscribe(EventBus.EVENTS.INCORRECT_PASSWORD, () =>
      setIsExistingWrong(true),
    );
    return () => EventBus.remove(subscription);
  }, []);

  const errors = { ...checkPasswords(values, policy), ...errorsWhenSent };

  const keepExistingPasswordError = () =>
    setErrorsWhenSent(({ existingPassword }) => withoutEmpty({ existingPassword }));

  return {
    values,
    errors,
    isExistingWrong,
    clear() {
      setValues(EMPTY);
      keepExistingPasswordError();
    },
    /** Password managers fill several fields before the next render. */
    change(name: PasswordField, value: string) {
      setValues(before => ({ ...before, [name]: value }));
      if (name !== 'existingPassword') return keepExistingPasswordError();
      setErrorsWhenSent(before => withoutEmpty({ ...before, existingPassword: null }));
      setIsExistingWrong(false);
    },
    /** Shows the errors and returns whether there are none. */
    validate() {
      const missing = Object.entries(values).map(([name, value]) => [name, checkRequired(value)] as const);
      const all = { ...errors, ...withoutEmpty(Object.fromEntries(missing)) };
      setErrorsWhenSent(all);
      return Object.keys(all).length === 0;
    },
  };
}
