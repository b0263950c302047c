import { useLayoutEffect } from 'react';
import type { ListRenderItem } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { ListFrame } from '#/kit/lists/ListFrame';
import { PaginatedList } from '#/kit/lists/PaginatedList';
import { useListFlags } from '#/kit/lists/useListFlags';
import { metrics } from '#/kit/theme/metrics';

import { usePageLayout } from '../components/usePageLayout';
import { fetchReviews, loadMoreReviews, refreshReviews } from '../reviews/actions';
import { ReviewCard } from '../reviews/components/ReviewCard';
import { NB_REVIEWS_PER_FETCH, getReviewsListFlags } from '../reviews/constants';
import { type ReviewRow, reviewsItemsGenerator } from '../reviews/selectors';
import { useTrainingData } from '../selectors/useTrainingData';

const keyOf = ({ reviewId }: ReviewRow) => String(reviewId);
const renderReview: ListRenderItem<ReviewRow> = ({ item }) => <ReviewCard {...item} />;

export function ReviewsScreen({ route }: ScreenProps<'Reviews'>) {
  const { trainingId } = route.params;
  const dispatch = useAppDispatch();
  const reviews = useTrainingData(reviewsItemsGenerator, trainingId);
  const isConnected = useAppSelector(isConnectedSelector);
  const { isLoading, isError, ...paging } = useListFlags(getReviewsListFlags(trainingId));
  const { paddingHorizontal } = usePageLayout();

  useLayoutEffect(() => {
    dispatch(fetchReviews(trainingId));
  }, [dispatch, trainingId]);

  return (
    <ListFrame isLoading={isLoading} isError={isError} onRetry={() => dispatch(fetchReviews(trainingId))}>
      <PaginatedList
        {...paging}
        // Reviews have no controls, so the list itself takes the focus to be scrolled by keyboard.
        tabIndex={0}
        data={reviews}
        keyExtractor={keyOf}
        renderItem={renderReview}
        numberPerPage={NB_REVIEWS_PER_FETCH}
        onEndReachedThreshold={0.6}
        onRefresh={() => dispatch(refreshReviews(trainingId))}
        onLoadMore={() => dispatch(loadMoreReviews(trainingId))}
        loadedAllText={i18n.t('end_of_reviews')}
        ListEmptyComponent={<EmptyContent iconName="star-rounded" text={i18n.t('no_reviews')} />}
        showsVerticalScrollIndicator={false}
        withBottomSpace={isConnected}
        useSafeAreaViewInLandscape={false}
        paddingHorizontal={paddingHorizontal}
        paddingVertical={metrics.GRIDx1}
      />
    </ListFrame>
  );
}
