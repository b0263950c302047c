import { useEffect } from 'react';

import { appCustomization } from '#/core/config/appCustomization';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { permissions } from '#/core/services/Permissions';
import { fetchCompanyAuthInfos } from '#/core/session/authActions';
import { AuthSession } from '#/core/session/AuthSession';
import { AUTH_METHODS, AUTH_SCREENS } from '#/core/session/constants';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';

import { AuthBody } from './AuthBody';
import { AuthForm } from './AuthForm';
import { LoginWaitingLabel } from './LoginWaitingLabel';
import { QrCodeLoginButton } from './QrCodeLoginButton';
import { type AuthConnection, withAuthConnection } from './withAuthConnection';

/** A white-label build skips the company step, so the company may not be loaded yet. */
const needsCompany = () =>
  appCustomization.app.whiteLabel && (!AuthSession.subdomain || AuthSession.allowed_auths.length === 0);

const isErrorSelector = createFlagSelector('COMPANY_AUTH_INFOS_ERROR');

const openSingleSignOn = async () => {
  await permissions.requestTrackingTransparency();
  NavigationService.navigate('SSOScreen');
};

function AuthMethodsChooserView({ setCurrentScreen }: AuthConnection) {
  const dispatch = useAppDispatch();
  const { loginFontColor } = useColors();
  const isLoading = useAppSelector(createFlagSelector('COMPANY_AUTH_INFOS_LOADING', needsCompany()));
  const isError = useAppSelector(isErrorSelector);

  useEffect(() => {
    if (needsCompany()) dispatch(fetchCompanyAuthInfos());
  }, [dispatch]);

  if (isLoading) {
    return (
      <AuthBody>
        <LoginWaitingLabel label={i18n.t('loading')} />
      </AuthBody>
    );
  }
  if (isError) {
    return (
      <AuthBody>
        <AuthForm>
          <ThemedText role="alert" weight="bold" size="l" align="center" color={loginFontColor}>
            {i18n.t('login_offline')}
          </ThemedText>
          <Button text={i18n.t('retry')} onPress={() => dispatch(fetchCompanyAuthInfos())} />
        </AuthForm>
      </AuthBody>
    );
  }

  const { whiteLabel } = appCustomization.app;
  const { displayClassicAuthButton, displayQRCodeButton } = appCustomization.modules.login;
  const hasSingleSignOn = AuthSession.allowed_auths.includes(AUTH_METHODS.SSO_AUTH);
  const hasPassword =
    AuthSession.allowed_auths.includes(AUTH_METHODS.CLASSIC_AUTH) &&
    (!whiteLabel || displayClassicAuthButton);

  return (
    <AuthBody>
      <AuthForm title={i18n.t('connect_with')}>
        {hasSingleSignOn && <Button text={i18n.t('sso_crendentials')} onPress={openSingleSignOn} />}
        {hasPassword && (
          <Button
            type={hasSingleSignOn ? 'wire' : 'full'}
            text={i18n.t('classic_credentials')}
            onPress={() => setCurrentScreen(AUTH_SCREENS.CLASSIC_AUTH_STATE)}
          />
        )}
        {whiteLabel && displayQRCodeButton && <QrCodeLoginButton setCurrentScreen={setCurrentScreen} />}
      </AuthForm>
    </AuthBody>
  );
}

export const AuthMethodsChooser = withAuthConnection(AuthMethodsChooserView);
