import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { CheckboxWithLabel } from '#/kit/forms/CheckboxWithLabel';
import { metrics } from '#/kit/theme/metrics';

import { type SelectionUpdater, withoutValue, withValue } from './selection';

interface KeywordCheckboxProps {
  name: string;
  isSelected: boolean;
  onValueChange: SelectionUpdater<string>;
}

export const KeywordCheckbox = memo(function KeywordCheckbox({
  name,
  isSelected,
  onValueChange,
}: KeywordCheckboxProps) {
  return (
    <CheckboxWithLabel
      size={metrics.GRIDx3}
      label={name}
      selected={isSelected}
      activeOpacity={1}
      onPress={() => onValueChange(isSelected ? withoutValue(name) : withValue(name))}
      containerStyle={styles.row}
    />
  );
});

const styles = StyleSheet.create({
  row: { marginBottom: metrics.GRIDx3 },
});
