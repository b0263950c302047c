import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import type { TextKey } from '#/translations/table';

interface SelectListItemProps {
  value: string;
  isSelected: boolean;
  translationKey: TextKey;
  onValueChange: (value: string) => void;
  showAsRadioButtons?: boolean;
}

export const SelectListItem = memo(function SelectListItem({
  value,
  isSelected,
  translationKey,
  onValueChange,
  showAsRadioButtons = false,
}: SelectListItemProps) {
  const { primary } = useColors();
  return (
    <Touchable
      accessibilityRole="radio"
      aria-checked={isSelected}
      hitSlop={0}
      activeOpacity={1}
      // Not `disabled`, which screen readers would announce as unavailable.
      onPress={() => !isSelected && onValueChange(value)}
      style={styles.row}
    >
      {showAsRadioButtons && (
        <View style={styles.circle}>
          {isSelected && <View style={[styles.disc, { backgroundColor: primary }]} />}
        </View>
      )}
      <ThemedText weight={isSelected ? 'bold' : 'regular'} color={isSelected ? primary : colors.text}>
        {i18n.t(translationKey)}
      </ThemedText>
    </Touchable>
  );
});

const CIRCLE_SIZE = metrics.GRIDx3 + 1;
const DISC_SIZE = metrics.GRIDx3 - 3;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: metrics.GRIDx2 },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    width: CIRCLE_SIZE,
    height: CIRCLE_SIZE,
    marginEnd: metrics.GRIDx2,
    borderWidth: 1,
    borderRadius: CIRCLE_SIZE / 2,
    borderColor: colors.baliHaiGrey,
  },
  disc: { width: DISC_SIZE, height: DISC_SIZE, borderRadius: DISC_SIZE / 2 },
});
