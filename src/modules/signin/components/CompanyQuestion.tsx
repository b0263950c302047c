import { useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { validateSubdomain } from '#/core/session/authActions';
import { companyAddressSelector } from '#/core/session/authenticationSelectors';
import { FLAGS } from '#/core/session/constants';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { metrics } from '#/kit/theme/metrics';

import { AuthBody } from './AuthBody';
import { AuthField } from './AuthField';
import { AuthForm } from './AuthForm';
import { LoginWaitingLabel } from './LoginWaitingLabel';
import { QrCodeLoginButton } from './QrCodeLoginButton';
import { type AuthConnection, withAuthConnection } from './withAuthConnection';

const isLoadingSelector = createFlagSelector(FLAGS.VALIDATE_SUBDOMAIN_LOADING);
const errorSelector = createFlagSelector(FLAGS.VALIDATE_SUBDOMAIN_ERROR, '');

function CompanyQuestionView({ setCurrentScreen }: AuthConnection) {
  const dispatch = useAppDispatch();
  const isLoading = useAppSelector(isLoadingSelector);
  const error = useAppSelector(errorSelector);
  const [address, setAddress] = useState(useAppSelector(companyAddressSelector) ?? '');

  const isEmpty = address.trim() === '';
  const validate = () => {
    Keyboard.dismiss();
    dispatch(validateSubdomain(address));
  };

  if (isLoading) {
    return (
      <AuthBody>
        <LoginWaitingLabel />
      </AuthBody>
    );
  }
  return (
    <AuthBody style={styles.column}>
      <AuthForm title={i18n.t('company_question_platform')} error={error}>
        <AuthField
          iconName="school"
          prefix="https://"
          accessibilityLabel={i18n.t('company_question_platform')}
          keyboardType="url"
          returnKeyType="go"
          forceLTR
          value={address}
          onChangeText={setAddress}
          onSubmitEditing={isEmpty ? undefined : validate}
        />
        <Button text={i18n.t('validate')} disabled={isEmpty} onPress={validate} />
      </AuthForm>
      <QrCodeLoginButton setCurrentScreen={setCurrentScreen} />
    </AuthBody>
  );
}

export const CompanyQuestion = withAuthConnection(CompanyQuestionView);

const styles = StyleSheet.create({
  column: { gap: metrics.GRIDx3 },
});
