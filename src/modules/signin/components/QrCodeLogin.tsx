import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { IconButton } from '#/kit/buttons/IconButton';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { QrScanner } from '#/platform/qrScanner';

import { AuthBody } from './AuthBody';
import { LoginWaitingLabel } from './LoginWaitingLabel';
import { SCAN_FRAME_SIZE, ScanFrame } from './ScanFrame';
import { useCodeSignIn } from './useCodeSignIn';
import { type AuthConnection, withAuthConnection } from './withAuthConnection';

function QrCodeLoginView({ handleLoginState, goBack }: AuthConnection) {
  const { isWaiting, read } = useCodeSignIn(handleLoginState);

  if (isWaiting) {
    return (
      <AuthBody>
        <LoginWaitingLabel label={i18n.t('connection')} />
      </AuthBody>
    );
  }
  return (
    <AuthBody style={styles.camera}>
      <QrScanner onRead={read} style={StyleSheet.absoluteFill} />
      <ScanFrame>
        <ThemedText role="heading" aria-level={1} weight="bold" size="m" align="center" color={colors.white}>
          {i18n.t('scan_qr_code')}
        </ThemedText>
      </ScanFrame>
      <View style={styles.close}>
        <IconButton
          name="fail"
          size={16}
          color={colors.white}
          accessibilityLabel={i18n.t('close')}
          onPress={() => goBack()}
        />
      </View>
    </AuthBody>
  );
}

export const QrCodeLogin = withAuthConnection(QrCodeLoginView);

const styles = StyleSheet.create({
  camera: {
    width: '100%',
    maxWidth: '100%',
    minHeight: 1.6 * SCAN_FRAME_SIZE,
    marginTop: metrics.GRIDx5,
    backgroundColor: colors.black,
  },
  close: { position: 'absolute', top: metrics.GRIDx4, end: metrics.GRIDx4 },
});
