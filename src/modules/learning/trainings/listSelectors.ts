import { createSelector, weakMapMemoize } from '@reduxjs/toolkit';

import { valuesOf } from '#/core/api/values';
import { settingGenerator } from '#/core/company/companySettingsSelectors';
import { appCustomization } from '#/core/config/appCustomization';
import { getAllOption, getTypesOptions } from '#/core/content/catalog';
import {
  getTrainingTypeByKey,
  getValidFiltersValue,
  type TrainingFilters,
} from '#/core/content/trainingUtils';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { currentLocaleSelector } from '#/core/i18n/localeStore';
import type { RootState } from '#/core/store/state';
import type { InfosRow, ListCardRow } from '#/kit/cards/ListCard.types';
import { containsText } from '#/kit/text/plainText';

import type { ProgressKey, TrainingRecord } from './types';

export const trainingsListSelector = (state: RootState) => state.trainings.ongoing;

/** The ids of all trainings in a tab, whatever the filters. */
export const tabTrainingIdsSelector = (state: RootState, progress: ProgressKey) =>
  trainingsListSelector(state).filter(id => state.trainings.items[id]?.statusType === progress);

const selectedFiltersSelector = (state: RootState) => state.trainings.selectedFilters;

export const selectedFiltersValueSelector = createSelector([selectedFiltersSelector], getValidFiltersValue);

export const hasFiltersSelector = (state: RootState) =>
  Object.values(selectedFiltersValueSelector(state)).some(value => value.length > 0);

/** The applied value and the options of each filter that is offered. */
export const filtersSelector = createSelector(
  [
    selectedFiltersValueSelector,
    (state: RootState) => state.trainings.filtersOptions,
    settingGenerator('mytrainings', 'filtertrainingtype'),
    // The labels are translated.
    currentLocaleSelector,
  ],
  (filters, { trainingPaths = [], categories = [] }, offersTypes) => ({
    search: { value: filters.search },
    ...(offersTypes ? { trainingTypes: { value: filters.trainingType, options: getTypesOptions() } } : {}),
    ...(trainingPaths.length > 0 && {
      trainingPaths: {
        value: filters.trainingPath,
        options: [
          getAllOption(),
          ...trainingPaths.map(({ value, title }) => ({ value: String(value), label: title })),
        ],
      },
    }),
    ...(categories.length > 0 && {
      categories: {
        value: filters.categories.map(Number),
        options: categories.map(({ value, title, imageUrl }) => ({ id: value, name: title, imageUrl })),
      },
    }),
  }),
);

const matchesFilters = (
  training: TrainingRecord,
  { search, trainingType, trainingPath, categories }: TrainingFilters,
) =>
  containsText(training.trainingTitle ?? '', search) &&
  (!trainingType || training.type === trainingType) &&
  (!trainingPath || valuesOf(training.trainingPaths).some(({ id }) => String(id) === trainingPath)) &&
  (categories.length === 0 ||
    valuesOf(training.categories).some(({ id }) => categories.some(chosen => String(chosen) === String(id))));

export type TrainingCard = {
  id: number;
  title: string;
  subtitle: string;
  imageUri?: string;
  isBlocked: boolean;
  data: ListCardRow[];
};

type Figures = { users: number; time: string; comments: number };

/** A card's row of figures. The counts are bare numbers, so screen readers get them in words. */
export const formatFiguresRow = (
  module: 'training' | 'trainingPath',
  { users, time, comments }: Figures,
): InfosRow => {
  const { displayRegisteredUsersNumber, displayComments } = appCustomization.modules[module];
  const formatCount = (iconName: 'user' | 'comment', key: 'participant' | 'comment', number: number) => ({
    iconName,
    text: String(number),
    label: i18n.t(key, { count: number, number }),
  });
  const infos: InfosRow['infos'] = [{ iconName: 'time', text: time }];
  if (displayRegisteredUsersNumber) infos.unshift(formatCount('user', 'participant', users));
  if (displayComments) infos.push(formatCount('comment', 'comment', comments));
  return { type: 'INFOS', infos };
};

const formatCard = (training: TrainingRecord, id: number): TrainingCard => ({
  id,
  title: training.trainingTitle ?? '',
  subtitle: getTrainingTypeByKey(training.type),
  imageUri: training.trainingImgUrl ?? undefined,
  isBlocked: Boolean(training.isBlocked),
  data: [
    { type: 'PROGRESS', data: [{ progress: training.trainingProgress || 0 }] },
    formatFiguresRow('training', {
      users: training.trainingNbRegisteredUsers ?? 0,
      time: DateUtils.clockFormatTime(training.trainingDuration),
      comments: training.nbComments ?? 0,
    }),
  ],
});

export const trainingsByProgressGenerator = (progress: ProgressKey) => {
  // An unchanged training keeps its card, so that its row doesn't render again.
  const getCard = weakMapMemoize(formatCard);
  return createSelector(
    [trainingsListSelector, (state: RootState) => state.trainings.items, selectedFiltersValueSelector],
    (ids, items, filters) =>
      ids.flatMap(id => {
        const training = items[id];
        return training?.statusType === progress && matchesFilters(training, filters)
          ? getCard(training, id)
          : [];
      }),
  );
};
