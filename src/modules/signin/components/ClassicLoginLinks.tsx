import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { AuthSession } from '#/core/session/AuthSession';
import { AUTH_METHODS } from '#/core/session/constants';
import { Touchable } from '#/kit/buttons/Touchable';
import { HeadingText } from '#/kit/text/HeadingText';
import { TextPart, ThemedText } from '#/kit/text/ThemedText';
import { useColors, useCustomization } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

export function ForgottenPasswordLink() {
  const { loginFontColor } = useColors();
  return (
    <Touchable onPress={() => NavigationService.navigate('ForgottenPassword')} style={styles.touchArea}>
      <HeadingText type="link" align="center" color={loginFontColor}>
        {i18n.t('forgotten_password')}
      </HeadingText>
    </Touchable>
  );
}

interface ClassicLoginLinksProps {
  displayHelpPopup: () => void;
}

export function ClassicLoginLinks({ displayHelpPopup }: ClassicLoginLinksProps) {
  const { loginFontColor, primary } = useColors();
  const { helpPopupMessage } = useCustomization();
  const [canSignUp] = useState(() => AuthSession.allowed_auths.includes(AUTH_METHODS.SIGNUP_ACTIVATED));

  return (
    <>
      {canSignUp && (
        <Touchable onPress={() => NavigationService.navigate('Registration')} style={styles.touchArea}>
          <ThemedText align="center" color={loginFontColor} numberOfLines={3} useDefaultLineHeight>
            {`${i18n.t('register_user')} `}
            <TextPart weight="bold" color={primary}>
              {i18n.t('sign_up_register')}
            </TextPart>
          </ThemedText>
        </Touchable>
      )}
      {helpPopupMessage !== '' && (
        <Touchable onPress={displayHelpPopup} style={styles.touchArea}>
          <ThemedText weight="bold" align="center" color={primary} useDefaultLineHeight>
            {i18n.t('need_help')}
          </ThemedText>
        </Touchable>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // Enlarges the touch area without affecting layout.
  touchArea: { alignSelf: 'center', padding: metrics.GRIDx2, margin: -metrics.GRIDx2 },
});
