import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ApiClient, isGranted } from '#/core/api/ApiClient';
import colors from '#/core/colors';
import i18n from '#/core/i18n/i18n';
import { ToastService } from '#/core/services/ToastService';
import { IconButton } from '#/kit/buttons/IconButton';
import { ThemedText } from '#/kit/text/ThemedText';
import metrics from '#/kit/theme/metrics';
import { QrScanner } from '#/platform/qrScanner';

import { exchangeToken, readToken } from '../qrCodeSignIn';

import { AuthBody } from './AuthBody';
import { LoginWaitingLabel } from './LoginWaitingLabel';
import { SCAN_FRAME_SIZE, ScanFrame } from './ScanFrame';
import { type AuthConnection, withAuthConnection } from './withAuthConnection';

function QrCodeLoginView({ isConnected, handleLoginState, goBack }: AuthConnection) {
  const [isWaiting, setIsWaiting] = useState(false);
  // The scanner reads on until it has gone from the screen.
  const isLookingUp = useRef(false);

  const signIn = async (token: string) => {
    const exchange = await exchangeToken(token);
    if (!exchange) {
      ToastService.showError(i18n.t('invalid_qrcode'));
      return;
    }
    const { server } = exchange;
    const admitted = await ApiClient.canConnect(exchange.tokens, server);
    if (!isGranted(admitted)) {
      ToastService.showError(i18n.t('login_errors.cannot_connect'));
      return;
    }
    const { access_token: accessToken, refresh_token: refreshToken, subdomain = null, front_url } = admitted;
    const frontUrl = front_url ?? null;
    handleLoginState({ accessToken, refreshToken, subdomain, frontUrl, method: 'QRCode', server });
  };

  const read = async (text: string) => {
    if (isLookingUp.current) return;
    const token = readToken(text);
    if (!token) {
      ToastService.showError(i18n.t('invalid_qrcode'));
      return;
    }
    isLookingUp.current = true;
    setIsWaiting(true);
    try {
      await signIn(token);
    } catch {
      ToastService.showError(i18n.t('something_went_wrong'));
    }
    isLookingUp.current = false;
    setIsWaiting(false);
  };

  if (isWaiting) {
    return (
      <AuthBody isConnected={isConnected}>
        <LoginWaitingLabel label={i18n.t('connection')} />
      </AuthBody>
    );
  }
  return (
    <AuthBody isConnected={isConnected} style={styles.camera}>
      <QrScanner onRead={read} style={StyleSheet.absoluteFill} />
      <ScanFrame>
        <ThemedText role="heading" weight="bold" size="m" align="center" color={colors.white}>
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
    minHeight: 2 * SCAN_FRAME_SIZE,
    marginTop: metrics.GRIDx5,
    backgroundColor: colors.black,
  },
  close: { position: 'absolute', top: metrics.GRIDx4, end: metrics.GRIDx4 },
});
