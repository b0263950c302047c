import { api } from '#/core/api/api';
import { put, type Saga, select, takeEvery, type WatcherList } from '#/core/store/effects';
import { fetchOrUseStored } from '#/core/store/failures';
import { withFlag } from '#/core/store/flags';
import { loadFirstPage, loadNextPage, type PagedList, refreshList, replaceList } from '#/core/store/paging';

import { ORDER_DESC } from '../filters';
import * as actions from './actions';
import { NB_REVIEWS_PER_FETCH, getReviewsFlagKey, getReviewsListFlags } from './constants';
import { formatReviews, type ReviewsResponse } from './formatters';
import { nextCursorSelector, trainingLastFetchDateSelector } from './selectors';

type ReviewsAction = { type: string; payload: { trainingId: number } };

function* fetchReviews(trainingId: number, cursor: string | null): Saga<string> {
  const response = yield* api.get<ReviewsResponse>(`/reviews/mobile/getReviewsByTraining/${trainingId}`, {
    size: NB_REVIEWS_PER_FETCH,
    order: ORDER_DESC,
    after: cursor || undefined,
  });
  const { items, training } = formatReviews(response);
  yield* put(actions.storeReviews(trainingId, items, training, cursor === null));
  return training.nextCursor;
}

const reviewsList = (trainingId: number): PagedList => ({
  flags: getReviewsListFlags(trainingId),
  fetchPage: cursor => fetchReviews(trainingId, cursor),
  selectNextCursor: state => nextCursorSelector(state, trainingId),
  confirmsLastPage: true,
});

function* fetchReviewsSaga({ payload: { trainingId } }: ReviewsAction): Saga {
  const isStored = (yield* select(trainingLastFetchDateSelector, trainingId)) !== null;
  yield* loadFirstPage(reviewsList(trainingId), { isStored });
}

/** The tab shows the start of the same list, under flags of its own. */
function* fetchTabReviewsSaga({ payload: { trainingId } }: ReviewsAction): Saga {
  const isStored = (yield* select(trainingLastFetchDateSelector, trainingId)) !== null;
  const load = fetchOrUseStored(
    getReviewsFlagKey('REVIEWS_TAB_ERROR', trainingId),
    isStored,
    fetchReviews(trainingId, null),
  );
  yield* replaceList(
    reviewsList(trainingId),
    withFlag(getReviewsFlagKey('REVIEWS_TAB_LOADING', trainingId), load),
  );
}

const loadMoreReviewsSaga = ({ payload }: ReviewsAction) => loadNextPage(reviewsList(payload.trainingId));
const refreshReviewsSaga = ({ payload }: ReviewsAction) => refreshList(reviewsList(payload.trainingId));

export const reviewsSaga: WatcherList = [
  takeEvery(actions.fetchReviews, fetchReviewsSaga),
  takeEvery(actions.fetchTabReviews, fetchTabReviewsSaga),
  takeEvery(actions.loadMoreReviews, loadMoreReviewsSaga),
  takeEvery(actions.refreshReviews, refreshReviewsSaga),
];
