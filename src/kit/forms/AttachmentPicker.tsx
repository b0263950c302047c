import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { IconButton } from '#/kit/buttons/IconButton';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

interface AttachmentPickerProps {
  icon: IconName;
  placeholderText: string;
  /** The name of the attached file. The row cannot be pressed again until it is deleted. */
  value?: string | null;
  isLoading?: boolean;
  onPress?: () => void;
  onDelete?: () => void;
}

const FRAME_SIZE = 40;

export function AttachmentPicker({
  icon,
  placeholderText,
  value,
  isLoading = false,
  onPress,
  onDelete,
}: AttachmentPickerProps) {
  const { primary } = useColors();
  const hasValue = Boolean(value);
  const isFilled = hasValue && !isLoading;
  const text = value || placeholderText;

  return (
    <View style={styles.row}>
      <Touchable
        accessibilityLabel={text}
        aria-busy={isLoading}
        disabled={isLoading || hasValue}
        onPress={() => onPress?.()}
        style={[styles.row, styles.main]}
      >
        <View style={[styles.frame, isFilled && { backgroundColor: primary, borderColor: primary }]}>
          {isLoading ? (
            <ThemedSpinner size="small" />
          ) : (
            <Icon name={icon} size={18} color={hasValue ? colors.white : primary} />
          )}
        </View>
        <ThemedText color={hasValue ? colors.text : colors.baliHaiGrey} numberOfLines={2} style={styles.text}>
          {text}
        </ThemedText>
      </Touchable>
      {hasValue && (
        <IconButton
          name="times-circle"
          size={22}
          color={colors.baliHaiGrey}
          accessibilityLabel={`${i18n.t('remove')} ${text}`}
          onPress={() => onDelete?.()}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2 },
  main: { flex: 1, minHeight: metrics.INPUT_HEIGHT },
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    width: FRAME_SIZE,
    height: FRAME_SIZE,
    borderRadius: FRAME_SIZE / 2,
    borderWidth: 1,
    borderColor: colors.heatherGrey,
  },
  text: { flex: 1 },
});
