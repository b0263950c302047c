import { api } from '#/core/api/api';
import { i18n } from '#/core/i18n/i18n';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { LinkService } from '#/core/services/LinkService';
import { ToastService } from '#/core/services/ToastService';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select, takeEvery, takeLatest, type WatcherList } from '#/core/store/effects';
import { withFailureToast } from '#/core/store/failures';
import { withFlag } from '#/core/store/flags';
import { loadFirstPage, loadNextPage, type PagedList, refreshList } from '#/core/store/paging';

import * as actions from './actions';
import { FLAGS, NB_LEGAL_DOCUMENTS_PER_FETCH } from './constants';
import { buildFiltersQueryParams, getDefaultFiltersValue, type LegalDocumentsFilters } from './filters';
import { formatLegalDocuments, type LegalDocumentsResponse } from './formatters';
import { lastFetchDateSelector, nextCursorSelector, selectedFiltersValueSelector } from './selectors';

function* fetchLegalDocuments(filters: LegalDocumentsFilters, cursor: string | null): Saga<string> {
  const response = yield* api.get<LegalDocumentsResponse>('/documents/mobile/getAllMyDocuments', {
    size: NB_LEGAL_DOCUMENTS_PER_FETCH,
    ...buildFiltersQueryParams(filters),
    after: cursor ?? undefined,
  });
  const page = formatLegalDocuments(response);
  const isInitialFetch = cursor === null;
  yield* put(actions.storeLegalDocuments({ ...page, isInitialFetch }));
  if (isInitialFetch) yield* put(actions.storeLegalDocumentsSelectedFilters(filters));
  return page.nextCursor;
}

/** Without `filters`, the list continues with those that it was fetched with. */
const documentsList = (filters?: LegalDocumentsFilters): PagedList => ({
  flags: FLAGS,
  selectNextCursor: nextCursorSelector,
  confirmsLastPage: true,
  *fetchPage(cursor) {
    return yield* fetchLegalDocuments(filters ?? (yield* select(selectedFiltersValueSelector)), cursor);
  },
});

function* fetchWithDefaults(): Saga {
  const isStored = (yield* select(lastFetchDateSelector)) !== null;
  yield* loadFirstPage(documentsList(getDefaultFiltersValue()), { isStored });
}

function* openDocument(id: number | string): Saga {
  const isStillOnTop = rememberRoute();
  const target = LinkService.reserveWindow();
  try {
    const response = yield* api.get<{ url?: string } | null>(`/documents/downloadDocument/${id}`);
    if (!response?.url) throw new Error('The response has no URL');
    if (isStillOnTop()) target.openUrl(response.url);
  } finally {
    target.release();
  }
}

function* downloadDocument({ payload }: ReturnType<typeof actions.downloadLegalDocument>): Saga {
  if (!(yield* select(isConnectedSelector))) return ToastService.showError(i18n.t('no_connection'));
  yield* withFlag(FLAGS.downloading, withFailureToast('Failed to open a document', openDocument(payload.id)));
}

export const legalDocumentsSaga: WatcherList = [
  takeEvery(actions.fetchLegalDocuments, fetchWithDefaults),
  takeEvery(actions.fetchLegalDocumentsWithFilters, ({ payload }) =>
    loadFirstPage(documentsList(payload.filters ?? getDefaultFiltersValue())),
  ),
  takeEvery(actions.refreshLegalDocuments, () => refreshList(documentsList())),
  takeEvery(actions.loadMoreLegalDocuments, () => loadNextPage(documentsList())),
  takeLatest(actions.downloadLegalDocument, downloadDocument),
];
