import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { ProgressBar } from '#/kit/feedback/ProgressBar';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import { useTrainingData } from '../../selectors/useTrainingData';
import { reviewsPercentageGenerator, reviewsStatisticsGenerator } from '../selectors';
import { StarRating } from './StarRating';

function AverageRating({ numberOfVotes = 0, rating = 0 }: { numberOfVotes?: number; rating?: number }) {
  return (
    <View style={styles.average}>
      <ThemedText size="xxl" weight="bold" useDefaultLineHeight>
        {rating || '-'}
      </ThemedText>
      <StarRating rating={rating} size={16} />
      <View style={styles.row}>
        <Icon name="user" size={12} color={colors.ravenGrey} />
        <ThemedText
          size="s"
          color={colors.ravenGrey}
          useDefaultLineHeight
        >{`${numberOfVotes} ${i18n.t('total')}`}</ThemedText>
      </View>
    </View>
  );
}

function RatingBar({ label, ratingPercentage }: { label: string; ratingPercentage: number }) {
  return (
    <View accessible role="img" aria-label={`${label}/5: ${ratingPercentage}%`} style={styles.row}>
      <ThemedText size="s" align="center" useDefaultLineHeight style={styles.label}>
        {label}
      </ThemedText>
      <Icon name="star-rounded" size={12} color={colors.baliHaiGrey} />
      <View style={styles.bar}>
        <ProgressBar progress={ratingPercentage} height={10} rounded backgroundColor={colors.catskillWhite} />
      </View>
    </View>
  );
}

export function ReviewStatistics({ trainingId }: { trainingId: number }) {
  const { nbReviews, average } = useTrainingData(reviewsStatisticsGenerator, trainingId);
  const percentages = useTrainingData(reviewsPercentageGenerator, trainingId);
  const bars = Object.entries(percentages).sort(([a], [b]) => Number(b) - Number(a));
  return (
    <View style={styles.statistics}>
      <AverageRating numberOfVotes={nbReviews} rating={average} />
      {bars.length > 0 && (
        <View style={styles.bars}>
          {bars.map(([stars, percentage]) => (
            <RatingBar key={stars} label={stars} ratingPercentage={Number(percentage) || 0} />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  statistics: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx5,
    marginBottom: metrics.GRIDx3,
  },
  average: { alignItems: 'center', gap: metrics.GRIDx1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx1 },
  bars: { flex: 1, gap: 3 },
  label: { minWidth: metrics.GRIDx2 },
  bar: { flex: 1 },
});
