import type { ReactNode } from 'react';
import { Modal, Pressable, StyleSheet, Text, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useFocusChange } from '#/core/navigation/useFocusChange';
import { Touchable } from '#/kit/buttons/Touchable';
import { getBottomSpace } from '#/kit/theme/deviceSpaces';

interface IosPickerModalProps {
  visible: boolean;
  onValidate: () => void;
  onDismiss: () => void;
  children: ReactNode;
}

const PANEL_HEIGHT = 215;

/** A wheel picker in a bottom sheet, with system colours. */
export function IosPickerModal({ visible, onValidate, onDismiss, children }: IosPickerModalProps) {
  const bottomSpace = getBottomSpace();
  // It would cover a screen that a notification opens.
  useFocusChange(isFocused => !isFocused && onDismiss());
  return (
    <Modal
      transparent
      visible={visible}
      animationType="slide"
      supportedOrientations={['portrait', 'portrait-upside-down', 'landscape']}
      onRequestClose={onDismiss}
    >
      <Pressable accessibilityLabel={i18n.t('close')} onPress={() => onDismiss()} style={styles.outside} />
      <View style={styles.bar}>
        <Touchable onPress={onValidate}>
          <Text allowFontScaling={false} style={styles.choose}>
            {i18n.t('choose')}
          </Text>
        </Touchable>
      </View>
      <View style={[styles.panel, { height: PANEL_HEIGHT + bottomSpace, paddingBottom: bottomSpace }]}>
        {children}
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  outside: { flex: 1 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    height: 44,
    paddingHorizontal: 10,
    borderTopWidth: 0.5,
    borderTopColor: '#919498',
    backgroundColor: '#EFF1F2',
  },
  choose: { color: '#007AFE', fontSize: 15, fontWeight: 'bold' },
  panel: {
    justifyContent: 'center',
    backgroundColor: '#D0D4DB',
  },
});
