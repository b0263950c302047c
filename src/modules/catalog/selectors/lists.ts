import { createSelector } from '@reduxjs/toolkit';

import { getTrainingType } from '#/core/content/trainingUtils';
import { i18n } from '#/core/i18n/i18n';
import { getScreenState, TYPE_IMAGE } from '#/core/media/fileUtils';
import type { ScreenFiles } from '#/core/media/mediaReducer';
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

const toRow = (trainingId: number, training: CatalogTraining, images: ScreenFiles | undefined) => ({
  trainingId,
  trainingTitle: training.title ?? '',
  trainingImgUrl: fileUriByScreenFormatter(images, training.trainingImgUrl),
  type: training.externalCatalogName || getTrainingType(training.type ?? ''),
  trainingDuration: training.duration,
  isRecommended: Number(training.isRecommended ?? 0),
  sessionSubscribePermission: training.sessionSubscribePermission,
  sessionAvailabilityType: training.sessionAvailabilityType,
});

export type CatalogTrainingRow = ReturnType<typeof toRow>;

const rowsGenerator = (
  selectList: (state: RootState) => number[],
  selectItems: (state: RootState) => TrainingItems,
) =>
  createSelector(
    [
      selectList,
      selectItems,
      (state: RootState) => getScreenState(state, TYPE_IMAGE, MEDIA_SCREEN),
      () => i18n.locale,
    ],
    // Two pages can hold the same training if the catalog changed in between.
    (list, items, images) =>
      [...new Set(list)].flatMap(id => (items[id] ? [toRow(id, items[id], images)] : [])),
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
