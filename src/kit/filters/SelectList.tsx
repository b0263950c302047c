import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Collapsible } from '#/kit/lists/Collapsible';
import { metrics } from '#/kit/theme/metrics';
import type { TextKey } from '#/translations/table';

import { FilterTitle } from './FilterTitle';
import { SelectListItem } from './SelectListItem';

export interface SelectListOption {
  value: string;
  translationKey: TextKey;
}

interface SelectListProps {
  title: string;
  items: readonly SelectListOption[];
  selectedValue: string;
  onValueChange: (value: string) => void;
  showAsRadioButtons?: boolean;
  /** Keeps the arrow fixed; the list still opens and closes. */
  collapsible?: boolean;
}

export const SelectList = memo(function SelectList({
  title,
  items,
  selectedValue,
  onValueChange,
  showAsRadioButtons = false,
  collapsible = false,
}: SelectListProps) {
  return (
    <View style={styles.section}>
      <Collapsible
        heading={<FilterTitle title={title} />}
        collapsedIcon="arrow-up"
        alwaysShowCollapsedIcon={collapsible}
        containerStyle={styles.section}
      >
        <View role="radiogroup" aria-label={title} style={styles.options}>
          {items.map(({ value, translationKey }) => (
            <SelectListItem
              key={value}
              value={value}
              translationKey={translationKey}
              isSelected={value === selectedValue}
              onValueChange={onValueChange}
              showAsRadioButtons={showAsRadioButtons}
            />
          ))}
        </View>
      </Collapsible>
    </View>
  );
});

const styles = StyleSheet.create({
  section: { marginTop: 2, marginBottom: metrics.GRIDx2 },
  // The heading's hit slop ends where the first option begins.
  options: { marginTop: metrics.HIT_SLOP.bottom },
});
