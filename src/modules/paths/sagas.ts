import type { Action } from '@reduxjs/toolkit';

import { api } from '#/core/api/api';
import { put, type Saga, select, takeEvery, takeLatest, type WatcherList } from '#/core/store/effects';
import { fetchOrUseStored, reportFailure, whenOnline } from '#/core/store/failures';
import { type FlagName, storeFlag, withFlag } from '#/core/store/flags';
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
  keepSelectedPath,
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
  type TrainingPath,
  type TrainingPathResponse,
} from './formatters';
import { nextCursorSelector, selectedFiltersValueSelector } from './selectors';

function* fetchPage(progress: PathProgress, cursor: string | null): Saga<string> {
  // The server issues this list's cursors already encoded.
  const after = cursor ? `&after=${cursor}` : '';
  const filters = buildFiltersQueryParams(yield* select(selectedFiltersValueSelector));
  const page = formatTrainingPaths(
    yield* api.get<PathsPageResponse>(
      `/paths/getMyPathtrainingsCursorPagination?progress=${progress}&size=${ITEMS_PER_PAGE}${after}${filters}`,
    ),
  );
  yield* put(storePaths({ ...page, progress, isInitialFetch: cursor === null }));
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

/** False when the learner has no such path or the request fails. */
function* getTrainingPath(pathId: number): Saga<TrainingPath | false> {
  try {
    const response = yield* api.get<PathResponse>('/paths/getMyPathtrainings', { page: 1, limit: 1, pathId });
    const path = response?.pathtrainings?.[pathId];
    return path ? formatTrainingPathItem(path) : false;
  } catch (error) {
    console.warn('Failed to fetch a training path', error);
    return false;
  }
}

function* selectPath(pathId: number, errorFlag: FlagName): Saga<boolean> {
  const path = yield* getTrainingPath(pathId);
  if (path) yield* put(storeSelectedPath({ path, pathId }));
  yield* put(storeFlag(errorFlag, !path));
  return Boolean(path);
}

function* reselectPath(pathId: number, errorFlag: FlagName): Saga {
  if (!(yield* selectPath(pathId, errorFlag))) reportFailure('Failed to refresh a training path');
}

function* loadPath(action: Action): Saga {
  if (!fetchPath.match(action) && !refreshPath.match(action)) return;
  const { pathId } = action.payload;
  const { loading, loadingError, refreshing, refreshingError } = getDetailFlags(pathId);
  if (fetchPath.match(action)) {
    yield* whenOnline(loadingError, withFlag(loading, selectPath(pathId, loadingError)));
  } else {
    yield* whenOnline(refreshingError, withFlag(refreshing, reselectPath(pathId, refreshingError)));
  }
}

export const pathsSaga: WatcherList = [
  takeEvery(fetchPaths, ({ payload }) => loadFirstPage(pathsList(payload.progress), { isStored: false })),
  takeEvery(refreshPaths, ({ payload }) => refreshPathsList(pathsList(payload.progress))),
  takeEvery(loadMorePaths, ({ payload }) => loadMore(pathsList(payload.progress))),
  // The store holds one path, so a late response for the previous path must be dropped.
  takeLatest([fetchPath, refreshPath, keepSelectedPath], loadPath),
];
