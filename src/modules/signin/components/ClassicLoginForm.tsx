import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';

import { ApiClient, isGranted, type SignInAnswer } from '#/core/api/ApiClient';
import { i18n } from '#/core/i18n/i18n';
import { AuthSession } from '#/core/session/AuthSession';
import { AUTH_METHODS } from '#/core/session/constants';
import { HiddenTitle } from '#/kit/accessibility/HiddenText';
import { Button } from '#/kit/buttons/Button';
import type { InputWithIconHandle } from '#/kit/forms/InputWithIcon';
import { useCustomization } from '#/kit/theme/customization';

import { getRefusalMessage } from '../signInRefusal';
import { readTwoFactorCode } from '../twoFactorCode';

import { AuthBody } from './AuthBody';
import { AuthField } from './AuthField';
import { AuthForm } from './AuthForm';
import { ClassicLoginLinks, ForgottenPasswordLink } from './ClassicLoginLinks';
import { LoginWaitingLabel } from './LoginWaitingLabel';
import { type AuthConnection, withAuthConnection } from './withAuthConnection';

interface ClassicLoginFormProps {
  displayHelpPopup: () => void;
}

function ClassicLoginFormView({
  handleLoginState,
  displayHelpPopup,
}: ClassicLoginFormProps & AuthConnection) {
  const { customTitle } = useCustomization();
  const [isTwofa] = useState(() => AuthSession.allowed_auths.includes(AUTH_METHODS.TWO_AUTH));
  const [login, setLogin] = useState('');
  const [password, setPassword] = useState('');
  const [twofa, setTwofa] = useState('');
  const [inputError, setInputError] = useState('');
  const [isCodeRefused, setIsCodeRefused] = useState(false);
  const [isWaiting, setIsWaiting] = useState(false);
  const passwordField = useRef<InputWithIconHandle>(null);
  const codeField = useRef<InputWithIconHandle>(null);

  const requestTokens = () => {
    const { subdomain, server } = AuthSession;
    // Keyboards and pasting add a space.
    const username = login.trim();
    return isTwofa
      ? ApiClient.getTwoAuthToken(username, password, twofa, subdomain, server)
      : ApiClient.getAuthenticationToken(username, password, subdomain, server);
  };

  const refuse = (answer: SignInAnswer) => {
    setInputError(getRefusalMessage(answer));
    setIsCodeRefused(answer === 'invalid_code');
    setIsWaiting(false);
  };

  /** Stays loading on success: the login saga replaces the whole screen. */
  const connect = async () => {
    Keyboard.dismiss();
    setIsWaiting(true);
    const { subdomain, front_url: frontUrl, server } = AuthSession;
    try {
      const answer = await requestTokens();
      if (!isGranted(answer)) {
        refuse(answer);
        return;
      }
      const { access_token: accessToken, refresh_token: refreshToken } = answer;
      const method = isTwofa ? 'TwoAuth' : 'ClassicAuth';
      handleLoginState({ accessToken, refreshToken, subdomain, frontUrl, method, server });
    } catch {
      refuse(null);
    }
  };

  const isComplete = login.trim() !== '' && password !== '' && (!isTwofa || twofa !== '');
  const submit = isComplete ? connect : undefined;
  // The focus moves to the first invalid field.
  const credentialProps = isCodeRefused ? { 'aria-invalid': false } : {};

  if (isWaiting) {
    return (
      <AuthBody>
        <LoginWaitingLabel label={i18n.t('connection')} />
      </AuthBody>
    );
  }
  return (
    <AuthBody>
      <AuthForm error={inputError}>
        {customTitle === '' && <HiddenTitle title={i18n.t('connection')} />}
        <AuthField
          {...credentialProps}
          iconName="user"
          placeholder={i18n.t('login')}
          keyboardType="email-address"
          autoComplete="username"
          textContentType="username"
          returnKeyType="next"
          submitBehavior="submit"
          value={login}
          onChangeText={setLogin}
          onSubmitEditing={() => passwordField.current?.focus()}
        />
        <AuthField
          {...credentialProps}
          ref={passwordField}
          iconName="lock"
          placeholder={i18n.t('password')}
          secureTextEntry
          autoComplete="current-password"
          textContentType="password"
          returnKeyType={isTwofa ? 'next' : 'go'}
          submitBehavior={isTwofa ? 'submit' : 'blurAndSubmit'}
          value={password}
          onChangeText={setPassword}
          onSubmitEditing={isTwofa ? () => codeField.current?.focus() : submit}
        />
        {isTwofa && (
          <AuthField
            ref={codeField}
            iconName="key"
            placeholder={i18n.t('twofa_code')}
            keyboardType="numeric"
            autoComplete="one-time-code"
            textContentType="oneTimeCode"
            returnKeyType="go"
            // iPhones show it above the number pad, by default in English.
            inputAccessoryViewButtonLabel={i18n.t('connection')}
            value={twofa}
            onChangeText={text => setTwofa(readTwoFactorCode(text))}
            onSubmitEditing={submit}
          />
        )}
        <ForgottenPasswordLink />
        <Button text={i18n.t('connection')} disabled={!isComplete} onPress={connect} />
        <ClassicLoginLinks displayHelpPopup={displayHelpPopup} />
      </AuthForm>
    </AuthBody>
  );
}

export const ClassicLoginForm = withAuthConnection(ClassicLoginFormView);
