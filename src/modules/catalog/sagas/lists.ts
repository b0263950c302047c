import { api } from '#/core/api/api';
import { toInteger, valuesOf } from '#/core/api/values';
import { TYPE_IMAGE } from '#/core/media/fileUtils';
import { downloadFiles } from '#/core/media/mediaActions';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select } from '#/core/store/effects';
import { repeatChanges } from '#/core/store/lateResponses';
import { loadFirstPage, loadNextPage, type PagedList, refreshList } from '#/core/store/paging';

import {
  changeFavoriteTrainingState,
  storeCustomTraining,
  storeFavoritesTrainingIDs,
  storeSelectedFilters,
  storeTrainings,
} from '../actions';
import {
  CATALOG_TRAINING_LIST_KEYS,
  type ListKey,
  MEDIA_SCREEN,
  NB_TRAININGS_PER_FETCH,
  FLAGS,
} from '../constants';
import {
  buildFiltersQueryParams,
  type CatalogFilters,
  getDefaultFiltersValue,
  type StoredFilters,
} from '../filters';
import { formatTrainingList, formatTrainings, type SearchResponse } from '../formatters/search';
import { catalogSelectedFiltersSelector, trainingsListSelectedFiltersSelector } from '../selectors/filters';
import {
  lastFetchDateSelector,
  nextCursorSelector,
  nextCursorTrainingsListSelector,
} from '../selectors/lists';

type FiltersAction = { type: string; payload: { filters?: CatalogFilters } };
type SectionAction = { type: string; payload: { catalogSection?: string } };

const SEARCH_PATH = '/trainings/Catalog/getCatalogSearchTrainingsForMobile';

const RESPONSE_MEMBERS: { [Key in ListKey]: Lowercase<Key> } = {
  myFavorites: 'myfavorites',
  newTrainings: 'newtrainings',
  myGroupsTrainings: 'mygroupstrainings',
  recommendedTrainings: 'recommendedtrainings',
  trainings: 'trainings',
};

const getTrainings = (filters: StoredFilters, cursor: string | null) =>
  api.get<SearchResponse>(
    `${SEARCH_PATH}?size=${NB_TRAININGS_PER_FETCH}${buildFiltersQueryParams(filters)}${cursor ? `&after=${encodeURIComponent(cursor)}` : ''}`,
  );

function* storePage(
  response: SearchResponse,
  filters: StoredFilters,
  isInitialFetch: boolean,
  key?: 'trainings',
): Saga<string> {
  const { images, ...page } = formatTrainings(response);
  yield* put(storeTrainings({ ...page, isInitialFetch }, key));
  if (isInitialFetch) yield* put(storeSelectedFilters(filters, key));
  if (images.length > 0) yield* put(downloadFiles(TYPE_IMAGE, MEDIA_SCREEN, images));
  return page.nextCursor;
}

/** Stores the home sections and the favorite ids. Only a first page can empty them. */
function* storeTrainingData(response: SearchResponse, isFirstPage: boolean): Saga {
  for (const key of Object.values(CATALOG_TRAINING_LIST_KEYS)) {
    const summaries = response[RESPONSE_MEMBERS[key]];
    if (summaries == null) continue;
    const { list, items } = formatTrainingList(summaries);
    const mayBeEmptied = isFirstPage && key !== 'trainings';
    if (list.length > 0 || mayBeEmptied) yield* put(storeCustomTraining(list, items, key));
  }
  const { myfavoritesIds } = response;
  if (myfavoritesIds || isFirstPage)
    yield* put(storeFavoritesTrainingIDs(valuesOf(myfavoritesIds).map(toInteger)));
}

function* fetchTrainings(filters: StoredFilters, cursor: string | null): Saga<string> {
  const response = yield* getTrainings(filters, cursor);
  const nextCursor = yield* storePage(response, filters, !cursor);
  yield* storeTrainingData(response, !cursor);
  return nextCursor;
}

const homeList = (filters: StoredFilters): PagedList => ({
  flags: FLAGS.home,
  fetchPage: cursor => repeatChanges([changeFavoriteTrainingState], fetchTrainings(filters, cursor)),
  selectNextCursor: nextCursorSelector,
});

export function* fetchCatalogSaga(): Saga {
  const isStored = (yield* select(lastFetchDateSelector)) !== null;
  yield* loadFirstPage(homeList(getDefaultFiltersValue()), { isStored });
}

export const fetchCatalogWithFiltersSaga = ({ payload }: FiltersAction) =>
  loadFirstPage(homeList(payload.filters ?? getDefaultFiltersValue()));

export function* loadMoreTrainingsSaga(): Saga {
  yield* loadNextPage(homeList(yield* select(catalogSelectedFiltersSelector)));
}

export function* refreshCatalogSaga(): Saga {
  yield* refreshList(homeList(yield* select(catalogSelectedFiltersSelector)));
}

function* fetchSectionTrainings(filters: StoredFilters, cursor: string | null): Saga<string> {
  return yield* storePage(yield* getTrainings(filters, cursor), filters, !cursor, 'trainings');
}

const sectionList = (filters: StoredFilters): PagedList => ({
  flags: FLAGS.sectionList,
  fetchPage: cursor => repeatChanges([changeFavoriteTrainingState], fetchSectionTrainings(filters, cursor)),
  selectNextCursor: nextCursorTrainingsListSelector,
});

function* storedSectionList(catalogSection?: string): Saga<PagedList> {
  return sectionList({ ...(yield* select(trainingsListSelectedFiltersSelector)), catalogSection });
}

export function* fetchTrainingsListSaga({ payload }: SectionAction): Saga {
  if (yield* select(isConnectedSelector))
    yield* loadFirstPage(sectionList(getDefaultFiltersValue(payload.catalogSection)));
}

export const fetchTrainingsListWithFiltersSaga = ({ payload }: FiltersAction) =>
  loadFirstPage(sectionList(payload.filters ?? getDefaultFiltersValue()));

export function* fetchLoadMoreTrainingsListSaga({ payload }: SectionAction): Saga {
  yield* loadNextPage(yield* storedSectionList(payload.catalogSection));
}

export function* refreshTrainingsListSaga({ payload }: SectionAction): Saga {
  yield* refreshList(yield* storedSectionList(payload.catalogSection));
}
