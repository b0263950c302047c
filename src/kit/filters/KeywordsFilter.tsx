import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { ShowMoreToggle } from '#/kit/lists/ShowMoreToggle';
import { HeadingText } from '#/kit/text/HeadingText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import { Chip } from './Chip';
import { FilterSection } from './FilterSection';
import { getStyleAroundPanel, type KeywordOption } from './KeywordPanel';
import { SearchableMultiSelect } from './SearchableMultiSelect';
import type { SelectionUpdater } from './selection';
import { useLimit } from './useLimit';

interface KeywordsFilterProps {
  title: string;
  items: KeywordOption[];
  selectedValues: string[];
  onValueChange: SelectionUpdater<string>;
  /** How many options are shown while collapsed. */
  limit?: number;
  showMoreText?: string;
  showLessText?: string;
  resetTitle?: string;
}

export const KeywordsFilter = memo(function KeywordsFilter({
  title,
  items,
  selectedValues,
  onValueChange,
  limit,
  showMoreText,
  showLessText,
  resetTitle,
}: KeywordsFilterProps) {
  const { primary } = useColors();
  const { shownOptions, hasMore, toggleProps } = useLimit(items, limit);
  const [isOpen, setIsOpen] = useState(false);

  return (
    <FilterSection title={title.toUpperCase()} style={isOpen && styles.open}>
      <SearchableMultiSelect
        title={title}
        options={items}
        limit={shownOptions.length}
        selectedValues={selectedValues}
        onValueChange={onValueChange}
        searchPlaceholder={i18n.t('search_keyword')}
        onToggle={setIsOpen}
      />
      <View style={styles.chips}>
        {selectedValues.map(name => (
          <Chip key={name} id={name} name={name} isSelected onValueChange={onValueChange} />
        ))}
      </View>
      {selectedValues.length > 0 && (
        <Touchable onPress={() => onValueChange(() => [])} style={styles.reset}>
          <HeadingText type="title2" align="center" color={primary}>
            {resetTitle}
          </HeadingText>
        </Touchable>
      )}
      <ShowMoreToggle
        {...toggleProps}
        display={hasMore}
        showMoreText={showMoreText}
        showLessText={showLessText}
        containerStyle={styles.toggle}
      />
    </FilterSection>
  );
});

const styles = StyleSheet.create({
  open: getStyleAroundPanel(metrics.GRIDx5),
  chips: { flexDirection: 'row', flexWrap: 'wrap', marginTop: metrics.GRIDx1 },
  reset: { marginTop: metrics.GRIDx3, marginBottom: metrics.GRIDx2 },
  toggle: { marginTop: metrics.GRIDx3, marginBottom: metrics.GRIDx1 },
});
