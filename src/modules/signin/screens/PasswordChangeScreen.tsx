import type { StackScreenProps } from '@react-navigation/stack';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import type { RootParams } from '#/core/navigation/routes';
import { changePassword } from '#/core/session/authActions';
import { passwordMinLengthSelector, passwordTypeSelector } from '#/core/session/authenticationSelectors';
import { FLAGS } from '#/core/session/constants';
import { getPasswordErrorMessage } from '#/core/session/passwordRules';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { useFocusTarget } from '#/kit/accessibility/useFocusTarget';
import { Button } from '#/kit/buttons/Button';
import { ErrorScope } from '#/kit/forms/ErrorScope';
import { FieldError } from '#/kit/forms/FieldError';
import type { InputWithIconHandle, InputWithIconProps } from '#/kit/forms/InputWithIcon';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import { AuthBody } from '../components/AuthBody';
import { AuthField } from '../components/AuthField';
import { AuthLayout } from '../components/AuthLayout';

const isLoadingSelector = createFlagSelector(FLAGS.CHANGE_PASSWORD_LOADING);

const newPasswordProps: Partial<InputWithIconProps> = {
  secureTextEntry: true,
  autoComplete: 'new-password',
  textContentType: 'newPassword',
};

export function PasswordChangeScreen({ route }: StackScreenProps<RootParams, 'PasswordChange'>) {
  const { passwordExpired = false, nextScreens = [] } = route.params;
  const dispatch = useAppDispatch();
  const { loginFontColor } = useColors();
  const minimumLength = useAppSelector(passwordMinLengthSelector);
  const type = useAppSelector(passwordTypeSelector);
  const isLoading = useAppSelector(isLoadingSelector);
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const confirmationField = useRef<InputWithIconHandle>(null);
  const ref = useFocusTarget(isLoading);

  const isComplete = password !== '' && confirmation !== '';
  const error = isComplete ? getPasswordErrorMessage(minimumLength, type, password, confirmation) : '';
  const canSend = isComplete && error === '' && !isLoading;
  const send = () => dispatch(changePassword(password, passwordExpired, nextScreens));

  return (
    <AuthLayout showBackButton={false}>
      <AuthBody ref={ref} style={styles.column}>
        <ThemedText
          role="heading"
          aria-level={1}
          weight="bold"
          size="l"
          align="center"
          color={loginFontColor}
        >
          {i18n.t('password_change')}
        </ThemedText>
        <ErrorScope error={error}>
          {error !== '' && <FieldError message={error} align="center" color={colors.red} />}
          <AuthField
            {...newPasswordProps}
            iconName="lock"
            placeholder={i18n.t('password')}
            returnKeyType="next"
            submitBehavior="submit"
            value={password}
            onChangeText={setPassword}
            onSubmitEditing={() => confirmationField.current?.focus()}
          />
          <AuthField
            {...newPasswordProps}
            ref={confirmationField}
            iconName="lock"
            placeholder={i18n.t('confirm_password')}
            returnKeyType="go"
            value={confirmation}
            onChangeText={setConfirmation}
            onSubmitEditing={canSend ? send : undefined}
          />
        </ErrorScope>
        <Button
          text={i18n.t('change_my_password')}
          disabled={!isComplete || error !== ''}
          isLoading={isLoading}
          onPress={send}
        />
      </AuthBody>
    </AuthLayout>
  );
}

const styles = StyleSheet.create({
  column: { gap: metrics.GRIDx3 },
});
