import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';

import { NavigationService } from '#/core/navigation/NavigationService';
import { storeFlag } from '#/core/store/flags';

import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import {
  fetchBoardsToShare,
  loadMoreBoardsToShare,
  refreshBoardsToShare,
  shareTrainingOnCommunity,
  storeTrainingBoards,
} from './actions';
import { FLAGS } from './constants';

const sandbox = startTestSandbox();

afterEach(() => jest.useRealTimers());

it('pages the search that the list came from, and drops a page of an older one', async () => {
  const { store } = await startSignedIn();
  const isIdle = () => !store.getState().flags.TRAINING_BOARDS_REFRESHING;
  store.dispatch(refreshBoardsToShare(2001, 'a'));
  await waitFor(() => expect(isIdle()).toBe(true));
  sandbox.control.disturb({ path: '/communities/getBoardsToShare', delay: 200 });
  store.dispatch(loadMoreBoardsToShare(2001));
  await waitFor(() =>
    expect(sandbox.control.requests('/communities/getBoardsToShare')[1]?.query.search).toBe('a'),
  );

  store.dispatch(refreshBoardsToShare(2001, 'Priya'));
  await waitFor(() => expect(isIdle()).toBe(true));
  expect(store.getState().training_boards.list).toHaveLength(1);
});

it('shares with a user by their id', async () => {
  const { store } = await startSignedIn();
  const users = () =>
    Object.entries(store.getState().training_boards.items).filter(([, { type }]) => type === 'User');
  store.dispatch(fetchBoardsToShare(2001));
  await waitFor(() => expect(users()).not.toEqual([]));
  const [key = '', user] = users()[0] ?? [];

  store.dispatch(shareTrainingOnCommunity(2001, key, ''));
  await waitFor(() => expect(store.getState().training_boards.items[key]?.hasShare).toBe(true));
  expect(sandbox.control.requests('/communities/shareTrainingInCommunity')[0]?.body).toEqual({
    message: '',
    user: String(user?.userId),
  });
});

it.each(['waiting', 'cancelling', 'leaving', 'a search that drops the target', 'a search that fails'])(
  'handles a pending share after %s',
  async what => {
    const { store, sent } = await renderScreen('CatalogShareTrainingOnCommunitySelectBoard', {
      trainingId: 2001,
    });
    const row = within(await screen.findByLabelText('General'));
    jest.useFakeTimers();
    fireEvent.press(row.getByRole('button', { name: 'Share' }));
    // The second tap of a double tap cancels nothing.
    fireEvent.press(row.getByRole('button', { name: 'Cancel' }));
    act(() => jest.advanceTimersByTime(3900));
    expect(sent(shareTrainingOnCommunity)).toEqual([]);

    if (what === 'cancelling') fireEvent.press(row.getByRole('button', { name: 'Cancel' }));
    if (what === 'leaving') act(() => NavigationService.goBack());
    if (what === 'a search that drops the target') {
      act(
        () =>
          void store.dispatch(
            storeTrainingBoards({
              list: [],
              items: {},
              nextCursor: null,
              reset: true,
              trainingId: 2001,
              searchTerm: 'x',
            }),
          ),
      );
    }
    if (what === 'a search that fails') act(() => void store.dispatch(storeFlag(FLAGS.error, true)));
    act(() => jest.advanceTimersByTime(200));
    expect(sent(shareTrainingOnCommunity)).toHaveLength(what === 'waiting' ? 1 : 0);
  },
);
