import { useRef, useState } from 'react';
import { StyleSheet, type TextInput, type TextInputProps, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useAppSelector } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { CustomFieldRow } from '#/kit/forms/CustomFieldRow';
import { FormInput } from '#/kit/forms/FormInput';
import { FormRow } from '#/kit/forms/FormRow';
import { InputWithIcon, type InputWithIconHandle } from '#/kit/forms/InputWithIcon';
import { KeyboardAwareContainer } from '#/kit/forms/KeyboardAwareContainer';
import { SelectPicker, type SelectPickerHandle } from '#/kit/forms/SelectPicker';
import { useFormRows } from '#/kit/forms/useFormRows';
import { useKeyboard } from '#/kit/forms/useKeyboard';
import { metrics } from '#/kit/theme/metrics';
import { useBottomInset } from '#/kit/theme/useBottomInset';
import type { TextKey } from '#/translations/table';

import { type FieldName, fieldNames } from '../registrationForm';
import { languagesGenerator } from '../selectors';
import { SignUpAgreement } from './SignUpAgreement';
import type { RegistrationFormState } from './useRegistrationForm';

interface RegistrationFieldsProps {
  form: RegistrationFormState;
}

const required = (key: TextKey) => `${i18n.t(key)} *`;

const asName: TextInputProps = { autoCapitalize: 'words', autoCorrect: false };

export function RegistrationFields({ form }: RegistrationFieldsProps) {
  const { values, customValues, customFields, errors, change, changeCustom, submit } = form;
  const [selectLanguages] = useState(languagesGenerator);
  const languages = useAppSelector(selectLanguages);
  const bottomInset = useBottomInset();
  const { isKeyboardOpened } = useKeyboard();
  const { scrollView, placeRow, showRow } = useFormRows();
  const email = useRef<TextInput>(null);
  const password = useRef<InputWithIconHandle>(null);
  const confirmPassword = useRef<InputWithIconHandle>(null);
  const firstName = useRef<TextInput>(null);
  const lastName = useRef<TextInput>(null);
  const languagePicker = useRef<SelectPickerHandle>(null);

  const textProps = (name: FieldName) => ({
    value: values[name],
    hasError: Boolean(errors[name]),
    returnKeyType: 'next' as const,
    submitBehavior: 'submit' as const,
    onChangeText: (text: string) => change(name, text),
  });

  /** The invalid field may be off screen. */
  const send = () => {
    const found = submit();
    const names = [...fieldNames, ...customFields.map(({ value }) => value)];
    const first = names.find(name => found[name]);
    if (!first) return;
    const inputs = new Map(Object.entries({ email, password, confirmPassword, firstName, lastName }));
    const input = inputs.get(first)?.current;
    if (input) input.focus();
    else showRow(first);
  };

  return (
    <KeyboardAwareContainer
      ref={scrollView}
      scrollViewProps={{ keyboardShouldPersistTaps: 'handled' }}
      style={[styles.column, { paddingBottom: metrics.GRIDx6 + bottomInset }]}
    >
      <FormRow error={errors.email}>
        <FormInput
          {...textProps('email')}
          ref={email}
          onSubmitEditing={() => password.current?.focus()}
          asTyped
          label={required('email_address')}
          keyboardType="email-address"
          autoComplete="email"
        />
      </FormRow>
      <FormRow error={errors.password}>
        <InputWithIcon
          {...textProps('password')}
          ref={password}
          onSubmitEditing={() => confirmPassword.current?.focus()}
          asTyped
          iconName="lock"
          label={required('password')}
          secureTextEntry
          autoComplete="new-password"
        />
      </FormRow>
      <FormRow error={errors.confirmPassword}>
        <InputWithIcon
          {...textProps('confirmPassword')}
          ref={confirmPassword}
          onSubmitEditing={() => firstName.current?.focus()}
          asTyped
          iconName="lock"
          label={required('confirm_password')}
          secureTextEntry
          autoComplete="new-password"
        />
      </FormRow>
      <FormRow error={errors.firstName}>
        <FormInput
          {...textProps('firstName')}
          ref={firstName}
          onSubmitEditing={() => lastName.current?.focus()}
          {...asName}
          label={required('first_name')}
          autoComplete="given-name"
        />
      </FormRow>
      <FormRow error={errors.lastName}>
        <FormInput
          {...textProps('lastName')}
          ref={lastName}
          submitBehavior="blurAndSubmit"
          onSubmitEditing={() => languagePicker.current?.display()}
          {...asName}
          label={required('last_name')}
          autoComplete="family-name"
        />
      </FormRow>
      <FormRow error={errors.language} onPlace={top => placeRow('language', top)}>
        <SelectPicker
          ref={languagePicker}
          label={required('language')}
          items={languages}
          selectedValue={values.language}
          onValueChange={value => change('language', value)}
          hasError={Boolean(errors.language)}
        />
      </FormRow>
      {customFields.map(field => (
        <CustomFieldRow
          key={field.value}
          field={field}
          value={customValues[field.value]}
          error={errors[field.value]}
          setValue={value => changeCustom(field.value, value)}
          onPlace={top => placeRow(field.value, top)}
        />
      ))}
      <View
        // If React Native left out this view while it is visible, its content would move when the keyboard does.
        collapsable={false}
        aria-hidden={isKeyboardOpened}
        style={[styles.end, isKeyboardOpened && styles.hidden]}
      >
        <Button text={i18n.t('sign_up_register')} onPress={send} style={metrics.LOGIN_INPUT_WIDTH} />
        <SignUpAgreement />
      </View>
    </KeyboardAwareContainer>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: metrics.GRIDx5, paddingTop: metrics.GRIDx6 },
  end: { gap: metrics.GRIDx5, marginTop: metrics.GRIDx3 },
  // Keeps its room, so that the page can be scrolled to it.
  hidden: { opacity: 0, pointerEvents: 'none' },
});
