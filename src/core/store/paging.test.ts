import { ToastService } from '#/core/services/ToastService';
import { clearStore } from '#/core/session/authActions';
import { storeConnectionState } from '#/core/store/connection';
import { delay } from '#/core/store/effects';
import {
  fetchFirstPage,
  listFlags,
  loadFirstPage,
  loadNextPage,
  type PagedList,
  refreshList,
  replaceList,
} from '#/core/store/paging';

import { startStore } from '../../../tests/unit/runningStore';

jest.useFakeTimers();
jest.spyOn(console, 'warn').mockImplementation();
const showError = jest.spyOn(ToastService, 'showError').mockImplementation();

const settle = () => jest.advanceTimersByTimeAsync(5000);

/** A list of two pages per search, whose requests take `latency` milliseconds. */
const setUp = () => {
  const { store, run } = startStore();
  const flags = listFlags('BOOTS');
  const stored: { pages: string[]; cursor?: string } = { pages: [] };
  const list = (search: string, latency = 100): PagedList => ({
    flags,
    selectNextCursor: () => stored.cursor,
    *fetchPage(cursor) {
      yield* delay(latency);
      if (search === 'failing') throw new Error('Failed');
      stored.pages = cursor ? [...stored.pages, `${search} 2`] : [`${search} 1`];
      stored.cursor = cursor || search === 'short' ? '' : 'next';
      return stored.cursor;
    },
  });
  const setFlags = () =>
    Object.entries(flags).flatMap(([kind, name]) => (store.getState().flags[name] ? [kind] : []));
  const finish = (...args: Parameters<typeof run>) => {
    run(...args);
    return settle();
  };
  return { store, run, finish, list, stored, setFlags };
};

it('loads one more page at a time, and none past the end', async () => {
  const { run, finish, list, stored, setFlags } = setUp();
  await finish(() => loadFirstPage(list('a')));
  run(() => loadNextPage(list('a')));
  expect(setFlags()).toEqual(['loadingMore', 'hasNextPage']);
  await finish(() => loadNextPage(list('a')));
  await finish(() => loadNextPage(list('a')));
  expect(stored.pages).toEqual(['a 1', 'a 2']);
  expect(setFlags()).toEqual(['hasLoadedAll']);
});

it('requests the next page with a decoded cursor', async () => {
  const { finish, list } = setUp();
  const received: (string | null)[] = [];
  for (const cursor of ['b%3D', 'b=', '50%']) {
    const next: PagedList = {
      ...list('a'),
      selectNextCursor: () => cursor,
      *fetchPage(decoded) {
        received.push(decoded);
        return '';
      },
    };
    await finish(() => loadNextPage(next));
  }
  expect(received).toEqual(['b=', 'b=', '50%']);
});

it.each([loadFirstPage, refreshList, loadNextPage])('drops a slow %p for a new search', async slow => {
  const { run, finish, list, stored, setFlags } = setUp();
  await finish(() => loadFirstPage(list('old')));
  run(() => slow(list('old', 1000)));
  run(() => loadFirstPage(list('new')));
  await jest.advanceTimersByTimeAsync(50);
  expect(setFlags()).toEqual(['loading', 'hasNextPage']);
  run(() => refreshList(list('old')));
  await finish(() => loadNextPage(list('old')));
  expect(stored.pages).toEqual(['new 1']);
  expect(setFlags()).toEqual(['hasNextPage']);
});

it('drops a next page that was requested during a search without flags', async () => {
  const { run, finish, list, stored } = setUp();
  await finish(() => loadFirstPage(list('old')));
  run(() => replaceList(list('new'), fetchFirstPage(list('new'))));
  await finish(() => loadNextPage(list('old')));
  expect(stored.pages).toEqual(['new 1']);
});

it('is cancelled by a sign-out, but not by another list', async () => {
  const { store, run, finish, list, stored, setFlags } = setUp();
  run(() => loadFirstPage(list('a')));
  await finish(() => loadFirstPage({ ...list('failing'), flags: listFlags('TENTS') }));
  run(() => loadFirstPage(list('b')));
  store.dispatch(clearStore());
  await settle();
  expect(stored.pages).toEqual(['a 1']);
  expect(setFlags()).toEqual([]);
});

it('reports each kind of failure in its own way, and recovers', async () => {
  const { finish, list, setFlags } = setUp();
  await finish(() => loadFirstPage(list('failing')));
  expect(setFlags()).toEqual(['error']);
  await finish(() => loadFirstPage(list('a')));
  await finish(() => refreshList(list('failing')));
  expect(showError).toHaveBeenCalledTimes(1);
  await finish(() => loadNextPage(list('failing')));
  expect(setFlags()).toEqual(['loadingMoreError', 'hasNextPage']);
  await finish(() => refreshList(list('short')));
  expect(setFlags()).toEqual(['hasLoadedAll']);
});

it.each([
  [true, []],
  [false, ['error']],
])('sends no request offline (stored: %s)', async (isStored, expected) => {
  const { store, finish, list, stored, setFlags } = setUp();
  store.dispatch(storeConnectionState(false));
  await finish(() => loadFirstPage(list('a'), { isStored }));
  expect([stored.pages, setFlags()]).toEqual([[], expected]);
});

it('can require a load-more to confirm the last page', async () => {
  const { finish, list, stored, setFlags } = setUp();
  const short = { ...list('short'), confirmsLastPage: true };
  await finish(() => loadFirstPage(short));
  expect(setFlags()).toEqual([]);
  await finish(() => loadNextPage(short));
  expect([stored.pages, setFlags()]).toEqual([['short 1'], ['hasLoadedAll']]);
});
