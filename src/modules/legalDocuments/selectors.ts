import { createSelector } from '@reduxjs/toolkit';

import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import type { RootState } from '#/core/store/state';

import { getDefaultFiltersValue, getValidFiltersValue } from './filters';
import type { FilterOption } from './formatters';

export interface LegalDocumentRow {
  id: number;
  /** The translated label. */
  type: string;
  sendingDate?: string;
  trainingTitle: string;
  trainingPathTitle: string;
}

export const lastFetchDateSelector = (state: RootState) => state.legal_documents.lastFetchDate;
export const nextCursorSelector = (state: RootState) => state.legal_documents.nextCursor;
const numberOfResultsSelector = (state: RootState) => state.legal_documents.numberOfResults;
const legalDocumentsSelectedFiltersSelector = (state: RootState) => state.legal_documents.selectedFilters;

const translateType = (type: string) => i18n.t(`legal_document_types.${type}`, { defaultValue: '' });

export const legalDocumentsSelector = createSelector(
  [(state: RootState) => state.legal_documents.list, (state: RootState) => state.legal_documents.items],
  (list, items) =>
    list.flatMap((id): LegalDocumentRow | [] => {
      const item = items[id];
      if (!item) return [];
      const sendingDate = item.sendingDate ? DateUtils.formatDate(item.sendingDate) : undefined;
      return { ...item, id, type: translateType(item.type), sendingDate };
    }),
);

export const selectedFiltersValueSelector = createSelector(
  [legalDocumentsSelectedFiltersSelector],
  getValidFiltersValue,
);

const toPickerItems = (options?: FilterOption[], toLabel = (title: string) => title) =>
  options?.length
    ? [
        { value: '', label: i18n.t('all') },
        ...options.map(({ value, title }) => ({ value: String(value), label: toLabel(title) })),
      ]
    : undefined;

/** The choices of each picker; undefined where the server offers none. */
export const filterChoicesSelector = createSelector(
  [(state: RootState) => state.legal_documents.filtersOptions],
  ({ trainings, trainingPaths, types }) => ({
    training: toPickerItems(trainings),
    trainingPath: toPickerItems(trainingPaths),
    type: toPickerItems(types, translateType),
  }),
);

export const isSearchSelector = (state: RootState) => {
  const { search, training, trainingPath, type, sendingDate } = selectedFiltersValueSelector(state);
  return Boolean(search || training || trainingPath || type || sendingDate.from);
};

export const hasFiltersSelector = (state: RootState) =>
  isSearchSelector(state) || selectedFiltersValueSelector(state).sort !== getDefaultFiltersValue().sort;

export const searchResultsStatsSelector = createSelector(
  [selectedFiltersValueSelector, numberOfResultsSelector],
  ({ search }, numberOfResults) => ({ searchTerm: search, numberOfResults }),
);
