import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { storeConnectionState } from '#/core/store/connection';

import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import * as actions from './actions';
import { FLAGS } from './constants';
import { getDefaultFiltersValue } from './filters';
import { legalDocumentsSaga } from './sagas';
import { hasFiltersSelector, isSearchSelector, legalDocumentsSelector } from './selectors';

const sandbox = startTestSandbox();

const LIST = '/documents/mobile/getAllMyDocuments';

const start = async () => {
  const { store } = await startSignedIn({ watchers: legalDocumentsSaga });
  const settle = (flag: string) => waitFor(() => expect(store.getState().flags[flag]).toBe(false));
  store.dispatch(actions.fetchLegalDocuments());
  await settle(FLAGS.loading);
  return { store, settle, rows: () => legalDocumentsSelector(store.getState()) };
};

it('appends the next page and marks the end', async () => {
  const { store, settle, rows } = await start();
  expect(rows()).toHaveLength(30);

  store.dispatch(actions.loadMoreLegalDocuments());
  await settle(FLAGS.loadingMore);

  expect(new Set(rows().map(({ id }) => id)).size).toBe(38);
  expect(store.getState().flags[FLAGS.hasLoadedAll]).toBe(true);
});

it('sends each filter, with local days, and drops the page asked before', async () => {
  const { store, settle, rows } = await start();
  const sendingDate = { from: new Date(2024, 2, 1, 0, 5), to: new Date(2024, 2, 31, 23, 55) };
  const filters = {
    sort: 'date_asc',
    search: 'a & b',
    training: '101',
    trainingPath: '61',
    type: '3',
    sendingDate,
  };

  store.dispatch(actions.loadMoreLegalDocuments());
  store.dispatch(actions.fetchLegalDocumentsWithFilters(filters));
  await settle(FLAGS.loading);
  await settle(FLAGS.loadingMore);

  expect(sandbox.control.requests(LIST).map(({ query }) => query)).toEqual([
    { size: '30', sort: 'createddate', order: 'desc' },
    { size: '30', sort: 'createddate', order: 'desc', after: expect.any(String) },
    {
      size: '30',
      sort: 'createddate',
      order: 'asc',
      search: 'a & b',
      training: '101',
      path: '61',
      type: '3',
      createddate: '2024-03-01_2024-03-31',
    },
  ]);
  expect(rows()).toEqual([]);
});

it('counts the sort as a filter but not as a search', async () => {
  const { store, settle } = await start();
  store.dispatch(actions.fetchLegalDocumentsWithFilters({ ...getDefaultFiltersValue(), sort: 'date_asc' }));
  await settle(FLAGS.loading);
  expect([hasFiltersSelector(store.getState()), isSearchSelector(store.getState())]).toEqual([true, false]);
});

it('retries a failed search with its filters, and refuses a download offline', async () => {
  const { store, toasts } = await renderScreen('LegalDocuments');
  await screen.findAllByRole('button', { name: 'Download' });
  fireEvent.press(screen.getByRole('button', { name: 'Filters' }));
  fireEvent.changeText(screen.getByPlaceholderText('Search'), 'fire');
  sandbox.control.disturb({ path: LIST, drop: true });
  fireEvent.press(await screen.findByRole('button', { name: 'Apply' }));
  fireEvent.press(await screen.findByRole('button', { name: 'Retry' }));
  await screen.findByText('The results of your search for "fire"');

  store.dispatch(storeConnectionState(false));
  store.dispatch(actions.downloadLegalDocument(8001));
  expect(toasts).toEqual([expect.stringMatching(/connection/i)]);
  expect(sandbox.control.requests('/documents/downloadDocument')).toEqual([]);
});
