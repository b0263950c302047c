import { createAction } from '@reduxjs/toolkit';

import type { LegalDocumentsFilters } from './filters';
import type { formatLegalDocuments } from './formatters';

type Page = ReturnType<typeof formatLegalDocuments> & { isInitialFetch: boolean; lastFetchDate?: number };

export const fetchLegalDocuments = createAction('FETCH_LEGAL_DOCUMENTS');
export const refreshLegalDocuments = createAction('REFRESH_LEGAL_DOCUMENTS');
export const loadMoreLegalDocuments = createAction('LOAD_MORE_LEGAL_DOCUMENTS');

export const fetchLegalDocumentsWithFilters = createAction(
  'FETCH_LEGAL_DOCUMENTS_WITH_FILTERS',
  (filters?: LegalDocumentsFilters) => ({ payload: { filters } }),
);

export const downloadLegalDocument = createAction('DOWNLOAD_LEGAL_DOCUMENT', (id: number | string) => ({
  payload: { id },
}));

export const storeLegalDocuments = createAction(
  'STORE_LEGAL_DOCUMENTS',
  ({ lastFetchDate = Date.now(), ...page }: Page) => ({ payload: { ...page, lastFetchDate } }),
);

export const storeLegalDocumentsSelectedFilters = createAction(
  'STORE_LEGAL_DOCUMENTS_SELECTED_FILTERS',
  (filters: LegalDocumentsFilters) => ({ payload: { filters } }),
);
