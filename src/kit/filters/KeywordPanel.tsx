import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import colors from '#/core/colors';
import { InputWithIcon } from '#/kit/forms/InputWithIcon';
import metrics from '#/kit/theme/metrics';

import { KeywordCheckbox } from './KeywordCheckbox';
import type { SelectionUpdater } from './selection';

export interface KeywordOption {
  id?: number;
  name: string;
}

export interface KeywordPanelProps {
  options: KeywordOption[];
  selectedValues: string[];
  onValueChange: SelectionUpdater<string>;
  searchPlaceholder: string;
}

/** The open list below its field: a search box, and a box to tick for each name that holds the search. */
export function KeywordPanel({
  options,
  selectedValues,
  onValueChange,
  searchPlaceholder,
}: KeywordPanelProps) {
  const [search, setSearch] = useState('');
  const shownOptions = options.filter(({ name }) => name.toUpperCase().includes(search.toUpperCase()));
  return (
    <View style={styles.panel}>
      <ScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
      >
        <InputWithIcon
          iconName="search"
          allowInputClear
          autoCapitalize="none"
          placeholder={searchPlaceholder}
          onChangeText={setSearch}
        />
        <View style={styles.names}>
          {shownOptions.map(({ id, name }) => (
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
    top: metrics.INPUT_HEIGHT + metrics.GRIDx1 + 3,
    start: metrics.GRIDx1,
    end: metrics.GRIDx1,
    maxHeight: 5 * metrics.GRIDx10,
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
