import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { PopupDialog } from '#/kit/dialogs/PopupDialog';
import { ThemedText } from '#/kit/text/ThemedText';
import { useCustomization } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

interface HelpPopupProps {
  show: boolean;
  onClose: () => void;
}

export function HelpPopup({ show, onClose }: HelpPopupProps) {
  const { helpPopupMessage } = useCustomization();
  const isConnected = useAppSelector(isConnectedSelector);
  const screenOrientation = useScreenOrientation();

  if (!helpPopupMessage) return null;
  return (
    <PopupDialog
      show={show}
      title={i18n.t('informations')}
      showDismissButton={false}
      useDynamicHeight
      screenOrientation={screenOrientation}
      isConnected={isConnected}
      onDismissed={onClose}
      dialogStyle={(device.isTablet || metrics.isLandscape(screenOrientation)) && styles.column}
      FooterComponent={<Button text={i18n.t('close')} onPress={onClose} />}
    >
      <ThemedText useDefaultLineHeight>{helpPopupMessage}</ThemedText>
    </PopupDialog>
  );
}

const styles = StyleSheet.create({
  column: { ...metrics.LOGIN_INPUT_WIDTH, alignSelf: 'center' },
});
