import { api } from '#/core/api/api';
import { isBlank } from '#/core/records';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select, takeEvery, takeLatestPerKey, type WatcherList } from '#/core/store/effects';
import { fetchOrUseStored, whenOnline, withFailureToast, withFailureWarning } from '#/core/store/failures';
import { withFlag } from '#/core/store/flags';
import { rememberRequest } from '#/core/store/lateResponses';
import {
  fetchFirstPage,
  loadFirstPage,
  loadNextPage,
  type PagedList,
  replaceList,
} from '#/core/store/paging';

import {
  fetchPath,
  fetchPaths,
  loadMorePaths,
  refreshPath,
  refreshPaths,
  storePaths,
  storeSelectedPath,
} from './actions';
import { ITEMS_PER_PAGE, type PathProgress, getDetailFlags, getListFlags } from './constants';
import { buildFiltersQueryParams } from './filters';
import {
  formatTrainingPathItem,
  formatTrainingPaths,
  type PathsPageResponse,
  type TrainingPathResponse,
} from './formatters';
import { nextCursorSelector, selectedFiltersValueSelector } from './selectors';

function* fetchPage(progress: PathProgress, cursor: string | null): Saga<string> {
  const mayReplace = rememberRequest();
  const after = cursor ? `&after=${encodeURIComponent(cursor)}` : '';
  const filters = buildFiltersQueryParams(yield* select(selectedFiltersValueSelector));
  const page = formatTrainingPaths(
    yield* api.get<PathsPageResponse>(
      `/paths/getMyPathtrainingsCursorPagination?progress=${progress}&size=${ITEMS_PER_PAGE}${after}${filters}`,
    ),
  );
  const items = Object.fromEntries(Object.entries(page.items).filter(([id]) => mayReplace(`path ${id}`)));
  yield* put(storePaths({ ...page, items, progress, isInitialFetch: cursor === null }));
  return page.nextCursor;
}

const pathsList = (progress: PathProgress): PagedList => ({
  flags: getListFlags(progress),
  fetchPage: cursor => fetchPage(progress, cursor),
  selectNextCursor: state => nextCursorSelector(state, progress),
});

const refreshPathsList = (list: PagedList) =>
  replaceList(
    list,
    withFlag(list.flags.refreshing, fetchOrUseStored(list.flags.error, false, fetchFirstPage(list))),
  );

const loadMore = (list: PagedList) => whenOnline(list.flags.loadingMoreError, loadNextPage(list));

type PathResponse = { pathtrainings?: Partial<Record<string, TrainingPathResponse>> | null } | null;

/** Throws on failure. */
function* fetchDetail(pathId: number): Saga {
  const mayReplace = rememberRequest();
  const query = { page: 1, limit: 1, pathId };
  const response = yield* api.get<PathResponse>('/paths/getMyPathtrainings', query);
  if (!response || isBlank(response)) throw new Error('The response is blank');
  if (!mayReplace(`path ${pathId}`)) return;
  const path = response.pathtrainings?.[pathId];
  yield* put(storeSelectedPath({ pathId, path: path ? formatTrainingPathItem(path) : null }));
}

function* loadPath(action: ReturnType<typeof fetchPath | typeof refreshPath>): Saga {
  if (!(yield* select(isConnectedSelector))) return;
  const { pathId } = action.payload;
  const { loading, refreshing } = getDetailFlags(pathId);
  yield* fetchPath.match(action)
    ? withFlag(loading, withFailureWarning('Failed to fetch a training path', fetchDetail(pathId)))
    : withFlag(refreshing, withFailureToast('Failed to refresh a training path', fetchDetail(pathId)));
}

export const pathsSaga: WatcherList = [
  takeEvery(fetchPaths, ({ payload }) => loadFirstPage(pathsList(payload.progress), { isStored: false })),
  takeEvery(refreshPaths, ({ payload }) => refreshPathsList(pathsList(payload.progress))),
  takeEvery(loadMorePaths, ({ payload }) => loadMore(pathsList(payload.progress))),
  takeLatestPerKey<ReturnType<typeof fetchPath | typeof refreshPath>>(
    [fetchPath, refreshPath],
    ({ payload }) => payload.pathId,
    loadPath,
  ),
];
