/*
 * Shows a name in a bordered pill that switches itself on and off in a selection owned by the
 * parent. Presses don't change any state here: they hand the parent an update from `withValue` or
 * `withoutValue`, and the new look arrives through `isSelected`.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText, type ThemedTextProps } from '#/kit/text/ThemedText';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import { type SelectionUpdater, withoutValue, withValue } from './selection';

interface ChipProps {
  /**
   * Used only for the test ID. The selection works by `name`, so two chips with the same name are
   * selected together.
   */
  id: number | string;
  name: string;
  isSelected: boolean;
  /**
   * Receives an update to apply, not the new selection. Keep its identity stable, or `memo` can't
   * skip renders.
   */
  onValueChange: SelectionUpdater<string>;
  /**
   * Called after the selection update, and only for the remove icon. Deselecting by pressing the
   * name doesn't call it.
   */
  onPressRemove?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * Spread after the default size, so it can replace that too.
   */
  textProps?: ThemedTextProps;
}

/** A toggleable label that shows a remove icon while selected. */
export const Chip = memo(function Chip({
  id,
  name,
  isSelected,
  onValueChange,
  onPressRemove,
  containerStyle,
  textProps,
}: ChipProps) {
  const remove = () => {
    onValueChange(withoutValue(name));
    onPressRemove?.();
  };
  return (
    <View testID={`chip-${id}`} style={[styles.chip, isSelected && styles.selected, containerStyle]}>
      <Touchable
        aria-expanded={isSelected}
        onPress={() => onValueChange(isSelected ? withoutValue(name) : withValue(name))}
        style={styles.name}
      >
        <ThemedText size="s" {...textProps}>
          {name}
        </ThemedText>
      </Touchable>
      {isSelected && (
        <Touchable accessibilityLabel={`${i18n.t('remove')} ${name}`} onPress={remove} style={styles.mark}>
          <Icon name="fail" size={8} />
        </Touchable>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    marginEnd: metrics.GRIDx2,
    marginVertical: metrics.GRIDx1,
    borderWidth: 1,
    borderRadius: metrics.GRIDx3,
    borderColor: colors.baliHaiGrey,
  },
  selected: { backgroundColor: colors.polarGrey },
  name: { flexShrink: 1, paddingHorizontal: metrics.GRIDx2, paddingVertical: metrics.GRIDx1 },
  mark: { alignSelf: 'stretch', justifyContent: 'center', paddingEnd: metrics.GRIDx2 },
});
