import { useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { colors } from '#/core/colors';
import { InputWithIcon } from '#/kit/forms/InputWithIcon';
import { ScrollView } from '#/kit/lists/ScrollView';
import { containsText } from '#/kit/text/plainText';
import { metrics } from '#/kit/theme/metrics';

import { KeywordCheckbox } from './KeywordCheckbox';
import type { SelectionUpdater } from './selection';

export interface KeywordOption {
  id?: number;
  name: string;
}

export interface KeywordPanelProps {
  options: KeywordOption[];
  /** How many options are shown until something is typed. */
  limit?: number;
  selectedValues: string[];
  onValueChange: SelectionUpdater<string>;
  searchPlaceholder: string;
}

const SPACE_ABOVE = metrics.GRIDx1 + 3;
const MAX_HEIGHT = 5 * metrics.GRIDx10;
/** Keywords are rendered in batches, because a company can have thousands. */
const BATCH_SIZE = 40;

/**
 * For the ancestors of the open dropdown, which overlaps later content. Android doesn't scroll children
 * outside their parent's bounds, so they extend to cover it and offset that with a negative margin.
 */
export function getStyleAroundPanel(marginBottom = 0): ViewStyle {
  const reach = SPACE_ABOVE + MAX_HEIGHT;
  return {
    zIndex: 333,
    pointerEvents: 'box-none',
    paddingBottom: reach,
    marginBottom: marginBottom - reach,
  };
}

/** The dropdown: a search box and a checkbox for each matching keyword. */
export function KeywordPanel({
  options,
  limit,
  selectedValues,
  onValueChange,
  searchPlaceholder,
}: KeywordPanelProps) {
  const [search, setSearch] = useState('');
  const [count, setCount] = useState(BATCH_SIZE);
  const text = search.trim();
  const foundOptions = text
    ? options.filter(({ name }) => containsText(name, text))
    : options.slice(0, limit);

  const addNames = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const hiddenHeight = contentSize.height - contentOffset.y - layoutMeasurement.height;
    if (hiddenHeight < MAX_HEIGHT && count < foundOptions.length) setCount(count + BATCH_SIZE);
  };
  return (
    <View style={styles.panel}>
      <ScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={addNames}
        contentContainerStyle={styles.content}
      >
        <InputWithIcon
          iconName="search"
          allowInputClear
          asTyped
          placeholder={searchPlaceholder}
          onChangeText={setSearch}
        />
        <View style={styles.names}>
          {foundOptions.slice(0, count).map(({ id, name }) => (
            <KeywordCheckbox
              key={id ?? name}
              name={name}
              isSelected={selectedValues.includes(name)}
              onValueChange={onValueChange}
            />
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    top: metrics.INPUT_HEIGHT + SPACE_ABOVE,
    start: 0,
    end: 0,
    maxHeight: MAX_HEIGHT,
    borderRadius: metrics.GRIDx1,
    backgroundColor: colors.white,
    shadowColor: colors.black,
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.23,
    shadowRadius: metrics.GRIDx1,
    elevation: 4,
  },
  content: { padding: metrics.GRIDx3, paddingBottom: metrics.GRIDx1 },
  names: { marginTop: metrics.GRIDx3, marginHorizontal: metrics.GRIDx2 },
});
