import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppSelector } from '#/core/store/hooks';
import { IconLink } from '#/kit/buttons/IconLink';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { SectionTitle } from '../../components/SectionTitle';
import { isTrainingPrerequisitesDoneGenerator } from '../../selectors/registration';
import { isUserAllowedToWriteReviewSelector } from '../../selectors/switches';
import { canWriteReviewSelector, userReviewGenerator } from '../../selectors/training';
import { useTrainingData } from '../../selectors/useTrainingData';
import type { TrainingReview } from '../formatters';
import { ReviewCard } from './ReviewCard';
import { StarPicker } from './StarRating';

const ReviewSectionTitle = () => <SectionTitle title={i18n.t('review_training')} />;

function MyReview({ review }: { review: TrainingReview }) {
  return (
    <View style={styles.myReview}>
      <SectionTitle title={i18n.t('my_review')} />
      <ReviewCard {...review} />
    </View>
  );
}

function WriteReviewPrompt({ trainingId }: { trainingId: number }) {
  return (
    <View>
      <ReviewSectionTitle />
      <View style={styles.stars}>
        <StarPicker
          rating={0}
          onPick={rating => NavigationService.navigate('AddReview', { rating, trainingId })}
        />
      </View>
      <IconLink
        title={i18n.t('write_review')}
        iconName="exam"
        onPress={() => NavigationService.navigate('AddReview', { trainingId })}
        containerStyle={styles.link}
      />
    </View>
  );
}

function CannotReviewNotice() {
  return (
    <View style={styles.notice}>
      <ReviewSectionTitle />
      <ThemedText color={colors.ravenGrey} useDefaultLineHeight>
        {i18n.t('cannot_review_training')}
      </ThemedText>
    </View>
  );
}

export const UserReviewSection = memo(function UserReviewSection({ trainingId }: { trainingId: number }) {
  const review = useTrainingData(userReviewGenerator, trainingId);
  const arePrerequisitesDone = useTrainingData(isTrainingPrerequisitesDoneGenerator, trainingId);
  const canWriteReview = useAppSelector(state => canWriteReviewSelector(state, trainingId));
  const areReviewsAllowed = useAppSelector(isUserAllowedToWriteReviewSelector);

  if (review) return <MyReview review={review} />;
  if (!areReviewsAllowed) return null;
  return canWriteReview && arePrerequisitesDone ? (
    <WriteReviewPrompt trainingId={trainingId} />
  ) : (
    <CannotReviewNotice />
  );
});

const styles = StyleSheet.create({
  myReview: { marginBottom: -metrics.GRIDx3 },
  stars: { marginTop: metrics.GRIDx2 },
  link: { minHeight: 44, justifyContent: 'center', marginBottom: -metrics.GRIDx2 },
  notice: { gap: metrics.GRIDx2 },
});
