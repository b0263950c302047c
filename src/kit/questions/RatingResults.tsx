/*
 * Shows the outcome of a rating: the average as a number and as partly filled stars, the number of
 * users, and a bar for each entry of the distribution. Everything arrives ready-made, percentages
 * included, and entries appear in the order given.
 */
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { ProgressBar } from '#/kit/feedback/ProgressBar';
import { TextPart, ThemedText } from '#/kit/text/ThemedText';
import { fontsScales } from '#/kit/theme/fontsScales';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import { MARKS, Star } from './Star';

interface RatingResultsProps {
  /**
   * Zero or nothing shows a dash and empty stars.
   */
  average?: number;
  nbUsers?: number;
  /**
   * `key` is both the label and the React key, so it must be unique.
   */
  distribution?: readonly { key: number; number: number; percent: number }[];
}

/**
 * A star gets `average - mark + 1` and clamps it. With an average of 7.3, star 7 gets 1.3 and is
 * full, star 8 gets 0.3, and star 9 gets -0.7 and stays empty.
 */
export function RatingResults({ average = 0, nbUsers = 0, distribution = [] }: RatingResultsProps) {
  return (
    <View style={styles.results}>
      <View style={[styles.row, styles.summary]}>
        <ThemedText size="xl" weight="bold">
          {average > 0 ? average : '-'}
        </ThemedText>
        <View style={styles.stars}>
          {MARKS.map(mark => (
            <Star key={mark} fill={average - mark + 1} />
          ))}
        </View>
      </View>
      <View style={[styles.row, styles.summary]}>
        <Icon name="user" color={colors.ravenGrey} />
        <ThemedText color={colors.ravenGrey}>{`${nbUsers} ${i18n.t('total')}`}</ThemedText>
      </View>
      {distribution.map(({ key, number, percent }) => (
        <View key={key} accessible style={styles.row}>
          <ThemedText weight="bold" style={styles.label}>
            {key} <TextPart color={colors.ravenGrey}>({number})</TextPart>
          </ThemedText>
          <View style={styles.bar}>
            <ProgressBar progress={percent} backgroundColor={colors.catskillWhite} rounded />
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * The minimum width of the labels lets the bars start at the same place, as long as no label is
 * wider.
 */
const styles = StyleSheet.create({
  results: { gap: metrics.GRIDx3 },
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2 },
  summary: { flexWrap: 'wrap', justifyContent: 'center' },
  stars: { flexDirection: 'row' },
  label: { minWidth: 4 * fontsScales.default.fontSize },
  bar: { flex: 1 },
});
