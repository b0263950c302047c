import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Collapsible } from '#/kit/lists/Collapsible';
import { ShowMoreToggle } from '#/kit/lists/ShowMoreToggle';
import { metrics } from '#/kit/theme/metrics';

import { FilterTitle } from './FilterTitle';
import { ImageCheckboxItem } from './ImageCheckboxItem';
import type { SelectionUpdater } from './selection';
import { useLimit } from './useLimit';

interface FilterOption {
  id: number;
  name: string;
  imageUrl?: string;
}

interface MultiSelectFilterProps {
  title: string;
  items: FilterOption[];
  selectedValues: number[];
  onValueChange: SelectionUpdater<number>;
  /** How many options are shown while collapsed. */
  limit?: number;
  showMoreText?: string;
  showLessText?: string;
}

/** Lists this short never collapse. */
const ALWAYS_SHOWN_COUNT = 3;

export const MultiSelectFilter = memo(function MultiSelectFilter({
  title,
  items,
  selectedValues,
  onValueChange,
  limit,
  showMoreText,
  showLessText,
}: MultiSelectFilterProps) {
  const { shownOptions, hasMore, toggleProps } = useLimit(items, limit);
  const [isCollapsed, setIsCollapsed] = useState(items.length > ALWAYS_SHOWN_COUNT);
  return (
    <View style={styles.section}>
      <Collapsible
        heading={<FilterTitle title={title} />}
        collapsible={isCollapsed}
        onToggle={setIsCollapsed}
        collapsedIcon="arrow-up"
        alwaysShowCollapsedIcon
        containerStyle={styles.section}
      >
        {shownOptions.map(item => (
          <ImageCheckboxItem
            {...item}
            key={item.id}
            isSelected={selectedValues.includes(item.id)}
            onValueChange={onValueChange}
          />
        ))}
      </Collapsible>
      <ShowMoreToggle
        {...toggleProps}
        display={hasMore && !isCollapsed}
        showMoreText={showMoreText}
        showLessText={showLessText}
        containerStyle={styles.toggle}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  section: { marginBottom: metrics.GRIDx2 },
  toggle: { marginVertical: metrics.GRIDx2 },
});
