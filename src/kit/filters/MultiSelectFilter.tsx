import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { HeadingText } from '#/kit/buttons/HeadingText';
import { Collapsible } from '#/kit/lists/Collapsible';
import { ShowMoreToggle } from '#/kit/lists/ShowMoreToggle';
import metrics from '#/kit/theme/metrics';

import { ImageCheckboxItem } from './ImageCheckboxItem';
import type { SelectionUpdater } from './selection';

export interface FilterOption {
  id: number;
  name: string;
  imageUrl?: string;
}

interface MultiSelectFilterProps {
  title: string;
  items: FilterOption[];
  selectedValues: number[];
  onValueChange: SelectionUpdater<number>;
  /** How many options show until all are asked for. */
  limit?: number;
  showMoreText?: string;
  showLessText?: string;
}

/** So few need not be hidden. */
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
  const [showsAll, setShowsAll] = useState(false);
  const [canCollapse, setCanCollapse] = useState(items.length > ALWAYS_SHOWN_COUNT);
  const hasMore = limit !== undefined && items.length > limit;
  const shownItems = hasMore && !showsAll ? items.slice(0, limit) : items;

  return (
    <View style={styles.section}>
      <Collapsible
        heading={
          <HeadingText type="title2" role="heading" style={styles.title}>
            {title}
          </HeadingText>
        }
        collapsible={canCollapse}
        onToggle={setCanCollapse}
        collapsedIcon="arrow-up"
        alwaysShowCollapsedIcon
        containerStyle={styles.section}
      >
        {shownItems.map(item => (
          <ImageCheckboxItem
            {...item}
            key={item.id}
            isSelected={selectedValues.includes(item.id)}
            onValueChange={onValueChange}
          />
        ))}
      </Collapsible>
      <ShowMoreToggle
        display={hasMore && !canCollapse}
        collapsed={!showsAll}
        onPress={() => setShowsAll(!showsAll)}
        showMoreText={showMoreText}
        showLessText={showLessText}
        containerStyle={styles.toggle}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  section: { marginBottom: metrics.GRIDx2 },
  title: { marginBottom: metrics.GRIDx1 },
  toggle: { marginVertical: metrics.GRIDx2 },
});
