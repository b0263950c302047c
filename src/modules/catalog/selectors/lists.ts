import { createSelector, weakMapMemoize } from '@reduxjs/toolkit';

import { getTrainingType } from '#/core/content/trainingUtils';
import { i18n } from '#/core/i18n/i18n';
import { getScreenState, TYPE_IMAGE } from '#/core/media/fileUtils';
import { fileUriByScreenFormatter } from '#/core/media/mediaUriFormatters';
import type { RootState } from '#/core/store/state';

import { type HomeSectionKey, MEDIA_SCREEN } from '../constants';
import type { CatalogTraining, TrainingItems } from '../types';

const allFavoritesIdsSelector = (state: RootState) => state.catalog.allFavoritesIds;
export const isFavoriteSelector = (state: RootState, trainingId: number) =>
  allFavoritesIdsSelector(state).includes(trainingId);
export const homeFavoritesListSelector = (state: RootState) => state.catalog.myFavorites.list;

export const lastFetchDateSelector = (state: RootState) => state.catalog.lastFetchDate;
export const nextCursorSelector = (state: RootState) => state.catalog.nextCursor;
export const numberOfResultsSelector = (state: RootState) => state.catalog.numberOfResults;

export const trainingsListSelector = (state: RootState) => state.catalog.trainings.list;
const trainingsItemsSelector = (state: RootState) => state.catalog.trainings.items;
export const nextCursorTrainingsListSelector = (state: RootState) =>
  state.catalog.trainings.nextCursor || null;
export const numberOfTrainingsSelector = (state: RootState) => state.catalog.trainings.numberOfResults;

/** The cached copy of a card's picture, or else its URL. */
export const cardImageSelector = (state: RootState, url: CatalogTraining['trainingImgUrl']) =>
  fileUriByScreenFormatter(getScreenState(state, TYPE_IMAGE, MEDIA_SCREEN), url);

const toRow = (training: CatalogTraining, trainingId: number, _locale: string) => ({
  trainingId,
  trainingTitle: training.title ?? '',
  trainingImgUrl: training.trainingImgUrl,
  type: training.externalCatalogName || getTrainingType(training.type ?? ''),
  trainingDuration: training.duration,
  isRecommended: Number(training.isRecommended ?? 0),
  sessionSubscribePermission: training.sessionSubscribePermission,
  sessionAvailabilityType: training.sessionAvailabilityType,
});

export type CatalogTrainingRow = ReturnType<typeof toRow>;

/** A new page builds only its own rows. */
const rowOf = weakMapMemoize(toRow);

const rowsGenerator = (
  selectList: (state: RootState) => number[],
  selectItems: (state: RootState) => TrainingItems,
) =>
  createSelector(
    [selectList, selectItems, () => i18n.locale],
    // Two pages can hold the same training if the catalog changed in between.
    (list, items, locale) =>
      [...new Set(list)]
        .map(id => items[id] && rowOf(items[id], id, locale))
        .filter(row => row !== undefined),
  );

export const catalogSelector = rowsGenerator(
  state => state.catalog.list,
  state => state.catalog.items,
);

export const trainingsSelector = rowsGenerator(trainingsListSelector, trainingsItemsSelector);

export const createCatalogSelector = (key: HomeSectionKey) =>
  rowsGenerator(
    state => state.catalog[key].list,
    state => state.catalog[key].items,
  );
