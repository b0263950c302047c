import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { Avatar } from '#/kit/images/Avatar';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import type { TrainingReview } from '../formatters';
import { StarRating } from './StarRating';

/** `date` is display text. */
export const ReviewCard = memo(function ReviewCard(review: TrainingReview) {
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Avatar
          width={32}
          imageUrl={review.userImgUrl}
          firstName={review.userFirstName}
          lastName={review.userLastName}
        />
        <ThemedText useDefaultLineHeight style={styles.name}>
          {review.userDisplayName}
        </ThemedText>
      </View>
      <View style={styles.row}>
        <StarRating rating={review.value} />
        <ThemedText size="s" color={colors.ravenGrey}>
          {review.date}
        </ThemedText>
      </View>
      <View>
        <ThemedText weight="medium" useDefaultLineHeight>
          {review.title}
        </ThemedText>
        <ThemedText useDefaultLineHeight>{review.content}</ThemedText>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  card: { gap: metrics.GRIDx2, paddingVertical: metrics.GRIDx3 },
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2 },
  name: { flex: 1 },
});
