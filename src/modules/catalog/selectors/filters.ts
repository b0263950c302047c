import { createSelector } from '@reduxjs/toolkit';

import { getAllOption, getTypesOptions } from '#/core/content/catalog';
import { i18n } from '#/core/i18n/i18n';
import type { RootState } from '#/core/store/state';

import {
  type CatalogFilters,
  type CatalogFiltersOptions,
  getDefaultFiltersValue,
  getSortOptions,
  getValidFiltersValue,
  type StoredFilters,
} from '../filters';
import { areSessionFiltersActivatedSelector, isTypeFilterActivatedSelector } from './switches';

type FiltersSelector = (state: RootState) => StoredFilters;

export const catalogSelectedFiltersSelector = (state: RootState) => state.catalog.selectedFilters;
export const trainingsListSelectedFiltersSelector = (state: RootState) =>
  state.catalog.trainings.selectedFilters;
const filtersOptionsSelector = (state: RootState) => state.catalog.filtersOptions;

export const selectedFiltersValueSelector = createSelector(
  [catalogSelectedFiltersSelector, filtersOptionsSelector],
  getValidFiltersValue,
);

export const selectedTrainingListFiltersValueSelector = createSelector(
  [trainingsListSelectedFiltersSelector, (state: RootState) => state.catalog.trainings.filtersOptions],
  getValidFiltersValue,
);

const ifOffered = <Value, Option>(value: Value, options: Option[] = []) =>
  options.length > 0 ? { value, options } : undefined;

const pickerIfOffered = (value: string, items: { label: string; value: string }[] = []) =>
  items.length > 0 ? { value, options: [getAllOption(), ...items] } : undefined;

const toSessionEntries = (values: CatalogFilters, { locations, languages }: CatalogFiltersOptions) => ({
  sessionDate: { value: values.sessionDate },
  sessionLocation: pickerIfOffered(
    values.sessionLocation,
    locations?.map(({ value }) => ({ label: value, value })),
  ),
  sessionLanguage: pickerIfOffered(
    values.sessionLanguage,
    languages?.map(({ value, translationKey }) => ({
      label: i18n.t(`languages.${translationKey}`),
      value: String(value),
    })),
  ),
});

const toForm = (
  filters: StoredFilters,
  options: CatalogFiltersOptions,
  offersType: boolean,
  offersSessions: boolean,
) => {
  const values = { ...getDefaultFiltersValue(), ...filters };
  const { maxTrainingPrice } = options;
  return {
    certifying: { value: values.certifying },
    search: { value: values.search },
    sort: { value: values.sort, options: getSortOptions() },
    categories: ifOffered(
      values.categories,
      options.categories?.map(({ id, name, imageUrl }) => ({ id, name, imageUrl })),
    ),
    followedByMyGroups: ifOffered(
      values.followedByMyGroups,
      options.followedByMyGroups?.map(({ id, name, avatar }) => ({ id, name, imageUrl: avatar })),
    ),
    keywords: ifOffered(values.keywords, options.keywords),
    skills: ifOffered(values.skills, options.skills),
    type: offersType ? { value: values.type, options: getTypesOptions() } : undefined,
    ...(offersSessions && toSessionEntries(values, options)),
    price: maxTrainingPrice ? { value: values.price, minTrainingPrice: 0, maxTrainingPrice } : undefined,
  };
};

/** A filter that is not offered has no entry. */
export type CatalogFiltersForm = ReturnType<typeof toForm>;

export const filtersGenerator = (selectFilters: FiltersSelector) =>
  createSelector(
    [
      selectFilters,
      filtersOptionsSelector,
      isTypeFilterActivatedSelector,
      areSessionFiltersActivatedSelector,
      () => i18n.locale,
    ],
    toForm,
  );

/** Apart from the sort, every filter's default is empty. */
const isSet = (value: StoredFilters[keyof StoredFilters]) => {
  if (Array.isArray(value)) return value.length > 0;
  return typeof value === 'object' ? value.from !== '' || value.to !== '' : Boolean(value);
};

const isSearch = ({ sort, catalogSection, ...criteria }: StoredFilters) =>
  Object.values(criteria).some(isSet);

export const isSearchGenerator = (selectFilters: FiltersSelector) =>
  createSelector([selectFilters], isSearch);

export const hasFiltersGenerator = (selectFilters: FiltersSelector) =>
  createSelector(
    [selectFilters],
    filters =>
      isSearch(filters) || (filters.sort !== undefined && filters.sort !== getDefaultFiltersValue().sort),
  );

export const searchResultsStatsGenerator = (
  selectFilters: FiltersSelector,
  selectCount: (state: RootState) => number,
) =>
  createSelector([selectFilters, selectCount], ({ search = '' }, numberOfResults) => ({
    searchTerm: search,
    numberOfResults,
  }));
