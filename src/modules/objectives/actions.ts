import { createAction } from '@reduxjs/toolkit';

import { actionGenerator } from '#/core/store/sagaFactories';

import type { PerimeterType, ScreenType } from './constants';
import type { ObjectivesFilters } from './filters';
import type { FiltersOptions, LevelsRecord, Objective } from './types';

const createTabActions = (tab: string) => ({
  fetch: actionGenerator<{ filters: ObjectivesFilters }>('FETCH_OBJECTIVES', tab),
  loadMore: actionGenerator('LOAD_MORE_OBJECTIVES', tab),
  refresh: actionGenerator('REFRESH_OBJECTIVES', tab),
  refreshOnReturn: actionGenerator('REFRESH_OBJECTIVES_ON_RETURN', tab),
});

export const tabActions = {
  notstarted: createTabActions('NOTSTARTED'),
  ongoing: createTabActions('ONGOING'),
  completed: createTabActions('COMPLETED'),
};

interface Page {
  screenType: ScreenType;
  list: number[];
  items: Record<string, Objective>;
  nextCursor: string;
  isInitialFetch: boolean;
  numberOfResults: number;
  filtersOptions: FiltersOptions;
  filtersKey: string;
}

export const storeObjectives = createAction('objective/store-objectives', (page: Page) => ({
  payload: { ...page, lastFetchDate: Date.now() },
}));

export const fetchMyLevelsAction = createAction('objectives/get-my-levels');
export const refreshLevels = createAction('objectives/refresh-levels');
export const storeLevelsData = createAction<LevelsRecord>('objectives/store-levels');

export const storeObjectiveData = createAction(
  'objective/store-objective-data',
  (screenType: ScreenType, id: number, data: Partial<Objective>) => ({ payload: { screenType, id, data } }),
);

export const toggleObjectiveDetails = createAction(
  'objective/toggle-objective-details',
  (screenType: ScreenType, id: number) => ({ payload: { screenType, id, lastFetchDate: Date.now() } }),
);

export const redirectUserToPerimeter = createAction(
  'objective/redirect-user-to-perimeter',
  (id: number, perimeterTypeOriginal: PerimeterType, perimeterTitle: string) => ({
    payload: { id, perimeterTypeOriginal, perimeterTitle },
  }),
);

export const storeSelectedFilters = createAction(
  'objective/store-objective-selected-filters',
  (filters: ObjectivesFilters) => ({ payload: { filters } }),
);
export const clearSelectedFilters = createAction('objective/clear-objective-selected-filters');
