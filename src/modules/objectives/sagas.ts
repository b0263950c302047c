import { api } from '#/core/api/api';
import { i18n } from '#/core/i18n/i18n';
import { TYPE_IMAGE } from '#/core/media/fileUtils';
import { downloadFiles } from '#/core/media/mediaActions';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { RULES_QUERY_PARAMS } from '#/core/profile/objectiveRules';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { Analytics } from '#/core/services/Analytics';
import { ToastService } from '#/core/services/ToastService';
import { isConnectedSelector } from '#/core/store/connection';
import {
  delay,
  put,
  type Saga,
  select,
  spawn,
  takeEvery,
  takeLatest,
  type WatcherList,
} from '#/core/store/effects';
import { fetchOrUseStored, refreshSilently, reportFailure, withFailureWarning } from '#/core/store/failures';
import { withFlag } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';
import {
  decodeCursor,
  fetchFirstPage,
  loadNextPage,
  type PagedList,
  refreshList,
  refreshListSilently,
  replaceList,
} from '#/core/store/paging';
import { isCatalogActivatedSelector } from '#/kit/theme/customization';
import { getDefaultFiltersValue as getDefaultCatalogFilters } from '#/modules/catalog';
import { getTrainingViewDetails } from '#/modules/trainings';

import * as actions from './actions';
import {
  getObjectiveDetailPerimeterLoadingFlagKey,
  getObjectivesFlags,
  LEVELS_ERROR,
  LEVELS_LOADING,
  MEDIA_SCREEN,
  NB_ITEMS_PER_FETCH,
  ORDER_DESC,
  PROGRESS_QUERY_PARAMS,
  SCREEN_TYPES,
  type ScreenType,
} from './constants';
import { buildFiltersQueryParams } from './filters';
import {
  type DetailsResponse,
  formatDetails,
  formatLevels,
  formatObjectives,
  type LevelsResponse,
  type ObjectivesResponse,
} from './formatters';
import { filtersKeySelector, itemSelector, screenSelector, selectedFilterSelector } from './selectors';
import type { Objective, ObjectiveDetails } from './types';

const REDIRECT_PAUSE = 400;

type Page = Parameters<typeof actions.storeObjectives>[0] & ReturnType<typeof formatObjectives>;

function* requestPage(screenType: ScreenType, cursor: string | null): Saga<Page> {
  const filtersKey = yield* select(filtersKeySelector);
  const response = yield* api.get<ObjectivesResponse>('/objectives/mobile/getMyObjectives', {
    size: NB_ITEMS_PER_FETCH,
    order: ORDER_DESC,
    types: Object.values(RULES_QUERY_PARAMS),
    after: cursor ?? undefined,
    progress: PROGRESS_QUERY_PARAMS[screenType],
    ...buildFiltersQueryParams(yield* select(selectedFilterSelector)),
  });
  return { ...formatObjectives(response), screenType, filtersKey, isInitialFetch: cursor === null };
}

function* storePage({ images, ...page }: Page): Saga {
  yield* put(actions.storeObjectives(page));
  if (images.length > 0) yield* put(downloadFiles(TYPE_IMAGE, MEDIA_SCREEN, images));
}

function* fetchObjectives(screenType: ScreenType, cursor: string | null): Saga<string> {
  const page = yield* requestPage(screenType, cursor);
  yield* storePage(page);
  return page.nextCursor;
}

function* fetchObjectivesFlow(screenType: ScreenType, list: PagedList): Saga {
  yield* waitForIdle();
  // Offline, a list that was fetched with other filters must not be shown as the results.
  const { filtersKey } = yield* select(screenSelector, screenType);
  const isStored = filtersKey === (yield* select(filtersKeySelector));
  yield* fetchOrUseStored(list.flags.error, isStored, fetchFirstPage(list));
}

/** Requests at least `count` rows, page by page: a cursor may only be valid for pages of the same size. */
function* requestRows(screenType: ScreenType, count: number, cursor: string | null = null): Saga<Page[]> {
  const page = yield* requestPage(screenType, cursor);
  const missing = count - page.list.length;
  if (missing <= 0 || !page.nextCursor) return [page];
  return [page, ...(yield* requestRows(screenType, missing, decodeCursor(page.nextCursor)))];
}

function* refetchOpenDetails(screenType: ScreenType, id: number): Saga {
  const objective = yield* select(itemSelector, screenType, id);
  if (objective?.detailsState !== 'opened') return;
  const details = yield* fetchDetails(objective.objectiveId);
  yield* put(actions.storeObjectiveData(screenType, id, { details }));
}

/** Brings the rows and details that are shown up to date. Returns the next cursor. */
function* refetchShownRows(screenType: ScreenType): Saga<string | null> {
  const { list: shown } = yield* select(screenSelector, screenType);
  const pages = yield* requestRows(screenType, shown.length);
  const { items } = yield* select(screenSelector, screenType);
  // Stored together, so that the list doesn't shrink in between.
  for (const page of pages) {
    for (const [id, row] of Object.entries(page.items))
      row.detailsState = items[id]?.detailsState ?? 'closed';
    yield* storePage(page);
  }
  const { list, nextCursor } = yield* select(screenSelector, screenType);
  for (const id of list)
    yield* spawn(withFailureWarning, 'Failed to refresh the details', refetchOpenDetails(screenType, id));
  return nextCursor;
}

const getTabWatchers = (screenType: ScreenType) => {
  const { fetch, loadMore, refresh, refreshOnReturn } = actions.tabActions[screenType];
  const list: PagedList = {
    flags: getObjectivesFlags(screenType),
    selectNextCursor: state => screenSelector(state, screenType).nextCursor,
    fetchPage: cursor => fetchObjectives(screenType, cursor),
    confirmsLastPage: true,
  };
  return [
    takeEvery(fetch, () =>
      replaceList(list, withFlag(list.flags.loading, fetchObjectivesFlow(screenType, list))),
    ),
    takeEvery(loadMore, () => loadNextPage(list)),
    takeEvery(refresh, () => refreshList(list)),
    takeLatest(refreshOnReturn, () =>
      refreshListSilently({ ...list, fetchPage: () => refetchShownRows(screenType) }),
    ),
  ];
};

function* fetchLevels(): Saga {
  const response = yield* api.get<LevelsResponse>('/objectives/getMyLevels');
  yield* put(actions.storeLevelsData(formatLevels(response)));
}

const fetchMyLevelsFlow = () =>
  withFlag(LEVELS_LOADING, fetchOrUseStored(LEVELS_ERROR, false, fetchLevels()));

function* fetchDetails(objectiveId: number): Saga<ObjectiveDetails> {
  const userId = yield* select(userIdSelector);
  return formatDetails(
    yield* api.get<DetailsResponse>(`/objectives/getUserObjectiveInfo/${objectiveId}/${userId}`),
  );
}

function* toggleObjectiveDetailsFlow({ payload }: ReturnType<typeof actions.toggleObjectiveDetails>): Saga {
  const { screenType, id, lastFetchDate } = payload;
  const objective = yield* select(itemSelector, screenType, id);
  if (!objective) return;
  const { detailsState, detailsLastFetchDate, objectiveId } = objective;
  const update = (data: Partial<Objective>) => put(actions.storeObjectiveData(screenType, id, data));
  Analytics.logEvent('TOGGLE_OBJECTIVE_DETAILS', { detailsState });

  if (detailsState === 'opened') yield* update({ detailsState: 'closed' });
  if (detailsState !== 'closed') return;

  if (!(yield* select(isConnectedSelector))) {
    if (detailsLastFetchDate) yield* update({ detailsState: 'opened' });
    else ToastService.showError(i18n.t('something_went_wrong'));
    return;
  }
  try {
    yield* update({ detailsState: 'loading' });
    const details = yield* fetchDetails(objectiveId);
    yield* update({ detailsState: 'opened', details, detailsLastFetchDate: lastFetchDate });
  } catch (error) {
    reportFailure('Failed to fetch the details of an objective', error);
    yield* update({ detailsState: 'closed' });
  }
}

/** The server refuses a training's details to a learner who is not registered. */
function* isRegistered(trainingId: number): Saga<boolean> {
  try {
    yield* getTrainingViewDetails(trainingId);
    return true;
  } catch {
    return false;
  }
}

function* openTrainingOrPath(type: 'training' | 'training_path', id: number, title: string): Saga {
  const isStillOnTop = rememberRoute();
  yield* delay(REDIRECT_PAUSE);
  const isOwnTraining = type === 'training' && (yield* isRegistered(id));
  if (!isStillOnTop()) return;
  if (type === 'training_path') NavigationService.navigate('TrainingPathDetail', { id, title });
  else NavigationService.navigate(isOwnTraining ? 'Training' : 'CatalogTraining', { trainingId: id, title });
}

function* redirectUserToPerimeter({ payload }: ReturnType<typeof actions.redirectUserToPerimeter>): Saga {
  const { id, perimeterTypeOriginal: type, perimeterTitle } = payload;
  if (!id || type === 'objective' || !(yield* select(isConnectedSelector))) return;
  if (type === 'training_category') {
    if (!(yield* select(isCatalogActivatedSelector))) return;
    NavigationService.navigate('CatalogStack', {
      initialFilter: { ...getDefaultCatalogFilters(), categories: [id] },
    });
    return;
  }
  yield* withFlag(
    getObjectiveDetailPerimeterLoadingFlagKey(id, type),
    openTrainingOrPath(type, id, perimeterTitle),
  );
}

export const objectivesSaga: WatcherList = [
  ...SCREEN_TYPES.flatMap(getTabWatchers),
  takeLatest(actions.fetchMyLevelsAction, fetchMyLevelsFlow),
  takeLatest(actions.refreshLevels, () => refreshSilently(LEVELS_ERROR, fetchLevels())),
  takeEvery(actions.toggleObjectiveDetails, toggleObjectiveDetailsFlow),
  takeEvery(actions.redirectUserToPerimeter, redirectUserToPerimeter),
];
