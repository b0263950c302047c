import { Modal, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { HeadingText } from '#/kit/text/HeadingText';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import type { AlertButton, AlertContent } from '#/platform/alerts/types';

import { Overlay } from './Overlay';

interface AlertDialogProps {
  alert: AlertContent;
  onClose: (pressed?: AlertButton) => void;
}

const MOST_IN_A_ROW = 2;

export function AlertDialog({ alert, onClose }: AlertDialogProps) {
  const { primary } = useColors();
  const { title, message, buttons, cancelable } = alert;
  const cancelButton = buttons.find(({ style }) => style === 'cancel');

  const leave = () => {
    if (cancelButton || cancelable) onClose(cancelButton);
  };
  return (
    <Modal transparent visible animationType="fade" aria-label={title || message} onRequestClose={leave}>
      <View style={styles.page}>
        <Overlay onPress={() => cancelable && onClose()} />
        <View style={styles.box}>
          <HeadingText type="dialogTitle" role="heading">
            {title}
          </HeadingText>
          {message ? <ThemedText useDefaultLineHeight>{message}</ThemedText> : null}
          <View style={[styles.buttons, buttons.length > MOST_IN_A_ROW && styles.stacked]}>
            {buttons.map((button, position) => (
              <Touchable key={position} onPress={() => onClose(button)} style={styles.button}>
                <ThemedText
                  weight={button.style === 'cancel' ? 'regular' : 'bold'}
                  color={button.style === 'destructive' ? colors.red : primary}
                >
                  {button.text}
                </ThemedText>
              </Touchable>
            ))}
          </View>
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: metrics.PAGE_PADDING },
  box: {
    width: '100%',
    maxWidth: 400,
    gap: metrics.GRIDx2,
    padding: metrics.PAGE_PADDING,
    paddingBottom: metrics.GRIDx2,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.white,
  },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', flexWrap: 'wrap' },
  stacked: { flexDirection: 'column', flexWrap: 'nowrap', alignItems: 'flex-end' },
  button: {
    minWidth: 44,
    height: 44,
    paddingHorizontal: metrics.GRIDx2,
    justifyContent: 'center',
    alignItems: 'center',
  },
});
