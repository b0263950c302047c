import type { PageResponse } from '#/core/api/pages';
import { type Numeric, toInteger, valuesOf } from '#/core/api/values';
import { device } from '#/platform/device';

interface ReviewResponse {
  reviewId: Numeric;
  reviewUserFirstname?: string | null;
  reviewUserLastname?: string | null;
  reviewValue?: Numeric | null;
  reviewTitle?: string | null;
  reviewReviewContent?: string | null;
  reviewCreateDate?: string | null;
  userImgUrlTablet?: string | null;
  userImgUrlMobile?: string | null;
  reviewUserDisplayName?: string | null;
}

interface ReviewStatistics {
  nbReviews: number;
  average: string | null;
  /** Percentage of the reviews by number of stars. */
  percentDistribution: Record<string, Numeric> | null;
}

export interface ReviewsResponse extends PageResponse<ReviewResponse> {
  stats?: ReviewStatistics | null;
}

const formatReview = (review: ReviewResponse) => ({
  userFirstName: review.reviewUserFirstname || '',
  userLastName: review.reviewUserLastname || '',
  value: toInteger(review.reviewValue),
  title: review.reviewTitle || '',
  content: review.reviewReviewContent || '',
  date: review.reviewCreateDate || '',
  userImgUrl: (device.isTablet ? review.userImgUrlTablet : review.userImgUrlMobile) || '',
  userDisplayName: review.reviewUserDisplayName || '',
});

export type TrainingReview = ReturnType<typeof formatReview>;

export interface TrainingReviews {
  list: number[];
  nextCursor: string;
  numberOfResults: number;
  statistics?: ReviewStatistics;
}

export const formatReviews = ({ metadata, data, stats }: ReviewsResponse) => {
  if (!metadata) throw new Error('The page of reviews has no metadata');
  const reviews = valuesOf(data);
  const training: TrainingReviews = {
    nextCursor: metadata.next_cursor ?? '',
    numberOfResults: metadata.items_number ?? 0,
    list: reviews.map(({ reviewId }) => toInteger(reviewId)),
    statistics: stats ?? undefined,
  };
  return {
    items: Object.fromEntries(reviews.map(review => [toInteger(review.reviewId), formatReview(review)])),
    training,
  };
};
