import { useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { ListFrame } from '#/kit/lists/ListFrame';
import { metrics } from '#/kit/theme/metrics';

import { useTrainingData } from '../../selectors/useTrainingData';
import { fetchTabReviews } from '../actions';
import { MAX_REVIEWS_FOR_TAB, getReviewsFlagKey } from '../constants';
import { reviewsItemsGenerator, shouldDisplaySeeMoreButtonSelector } from '../selectors';
import { ReviewCard } from './ReviewCard';
import { ReviewStatistics } from './ReviewStatistics';

export function ReviewsTab({ trainingId }: { trainingId: number }) {
  const dispatch = useAppDispatch();
  const reviews = useTrainingData(() => reviewsItemsGenerator(MAX_REVIEWS_FOR_TAB), trainingId);
  const hasMore = useAppSelector(state => shouldDisplaySeeMoreButtonSelector(state, trainingId));
  const isLoading = useFlag(getReviewsFlagKey('REVIEWS_TAB_LOADING', trainingId));
  const isError = useFlag(getReviewsFlagKey('REVIEWS_TAB_ERROR', trainingId));

  useLayoutEffect(() => {
    dispatch(fetchTabReviews(trainingId));
  }, [dispatch, trainingId]);

  return (
    <ListFrame isLoading={isLoading} isError={isError} onRetry={() => dispatch(fetchTabReviews(trainingId))}>
      <ReviewStatistics trainingId={trainingId} />
      {reviews.map(review => (
        <ReviewCard key={review.reviewId} {...review} />
      ))}
      {hasMore && (
        <Button
          text={i18n.t('see_more')}
          iconName="arrow-right"
          iconPosition="right"
          isIconFlipped={isRTLMode()}
          onPress={() => NavigationService.navigate('Reviews', { trainingId })}
          style={styles.more}
        />
      )}
    </ListFrame>
  );
}

const styles = StyleSheet.create({ more: { alignSelf: 'center', marginTop: metrics.GRIDx2 } });
