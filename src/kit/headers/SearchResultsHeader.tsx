import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

interface SearchResultsHeaderProps {
  searchTerm?: string;
  numberOfResults?: number;
  containerStyle?: StyleProp<ViewStyle>;
}

function getCountText(count: number): string {
  if (count === 0) return i18n.t('no_result');
  return count === 1 ? i18n.t('one_result') : i18n.t('n_results', { number: count });
}

export const SearchResultsHeader = memo(function SearchResultsHeader({
  searchTerm,
  numberOfResults = 0,
  containerStyle,
}: SearchResultsHeaderProps) {
  return (
    <View style={containerStyle}>
      <ThemedText role="heading" size="m" weight="medium" useDefaultLineHeight>
        {searchTerm ? i18n.t('search_results_term', { search: searchTerm }) : i18n.t('search_results')}
      </ThemedText>
      <ThemedText color={colors.baliHaiGrey} useDefaultLineHeight style={styles.count}>
        {getCountText(numberOfResults)}
      </ThemedText>
    </View>
  );
});

const styles = StyleSheet.create({
  count: { marginTop: metrics.GRIDx1 / 2 },
});
