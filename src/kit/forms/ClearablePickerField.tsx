import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { ClearButton } from './ClearButton';

interface ClearablePickerFieldProps {
  label: string;
  /** Omitted where a native picker covers the text and handles the press. */
  onPress?: () => void;
  onClear: () => void;
  disabled?: boolean;
  isDefaultValue?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

export const ClearablePickerField = memo(function ClearablePickerField({
  label,
  onPress,
  onClear,
  disabled = false,
  isDefaultValue = false,
  containerStyle,
  accessibilityLabel,
}: ClearablePickerFieldProps) {
  return (
    <View style={[styles.field, containerStyle]}>
      <Touchable
        accessibilityLabel={onPress && accessibilityLabel}
        aria-hidden={!onPress}
        focusable={Boolean(onPress)}
        disabled={disabled}
        onPress={onPress}
        style={[styles.textArea, isDefaultValue && styles.loneTextArea, disabled && styles.disabled]}
      >
        <ThemedText
          useDefaultLineHeight
          numberOfLines={1}
          color={isDefaultValue ? colors.baliHaiGrey : colors.text}
        >
          {label}
        </ThemedText>
      </Touchable>
      {!isDefaultValue && (
        <ClearButton fieldName={accessibilityLabel} onPress={onClear} style={styles.clearButton} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    height: metrics.INPUT_HEIGHT,
    borderRadius: metrics.INPUT_HEIGHT / 2,
    backgroundColor: colors.polarGrey,
  },
  textArea: { flex: 1, justifyContent: 'center', paddingStart: metrics.GRIDx4 },
  loneTextArea: { paddingEnd: metrics.GRIDx3 },
  disabled: { opacity: metrics.DISABLED_OPACITY },
  clearButton: { marginEnd: 2 },
});
