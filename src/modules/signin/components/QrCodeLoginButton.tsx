import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { appCustomization } from '#/core/config/appCustomization';
import { i18n } from '#/core/i18n/i18n';
import { permissions } from '#/core/services/Permissions';
import { AUTH_SCREENS } from '#/core/session/constants';
import { Button } from '#/kit/buttons/Button';
import { TextDivider } from '#/kit/headers/TextDivider';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import { Entrance } from './Entrance';
import type { AuthConnection } from './withAuthConnection';

type QrCodeLoginButtonProps = Pick<AuthConnection, 'setCurrentScreen'>;

/** Requests camera permission on mount, so the scanner opens without a prompt. */
export function QrCodeLoginButton({ setCurrentScreen }: QrCodeLoginButtonProps) {
  const { loginFontColor, primary } = useColors();
  const [hasCamera, setHasCamera] = useState(false);
  const { whiteLabel } = appCustomization.app;

  useEffect(() => {
    void permissions.requestCameraPermission().then(setHasCamera);
  }, []);

  return (
    <View style={styles.column}>
      <Entrance>
        <TextDivider text={i18n.t('or')} color={loginFontColor} borderColor={colors.heatherGrey} />
      </Entrance>
      <Entrance delay={metrics.QRCODE_BUTTON_DELAY_ANIMATION}>
        <Button
          type={whiteLabel ? 'wire' : 'full'}
          color={whiteLabel ? primary : colors.heatherGrey}
          iconName="qrcode"
          text={i18n.t('scan_qr_code')}
          disabled={!hasCamera}
          onPress={() => setCurrentScreen(AUTH_SCREENS.QRCODE_STATE)}
        />
      </Entrance>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { marginTop: metrics.GRIDx2, gap: metrics.GRIDx5 },
});
