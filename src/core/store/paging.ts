import { createAction } from '@reduxjs/toolkit';

import { clearStore } from '#/core/session/authActions';
import { put, race, type Saga, select, take } from '#/core/store/effects';
import { fetchOrUseStored, refreshSilently, withErrorFlag, withFailureToast } from '#/core/store/failures';
import { createFlagSelector, type FlagName, storeFlag, withFlag } from '#/core/store/flags';
import type { RootState } from '#/core/store/state';

/** The flags of a paged list. */
export const listFlags = (prefix: string) =>
  ({
    loading: `${prefix}_LOADING`,
    refreshing: `${prefix}_REFRESHING`,
    error: `${prefix}_ERROR`,
    loadingMore: `${prefix}_IS_LOADING_MORE`,
    loadingMoreError: `${prefix}_LOADING_MORE_ERROR`,
    hasLoadedAll: `${prefix}_HAS_LOADED_ALL`,
    hasNextPage: `${prefix}_LOADING_MORE_POSSIBLE`,
  }) as const;

export type ListFlags = Record<keyof ReturnType<typeof listFlags>, FlagName>;

export interface PagedList {
  /** Also the list's identity: sagas given the same flags work on the same list. */
  flags: ListFlags;
  /**
   * Requests and stores one page, the first if `cursor` is null. The cursor is not URL-encoded. Returns the next one,
   * empty at the end.
   */
  fetchPage: (cursor: string | null) => Saga<string | null | undefined>;
  selectNextCursor: (state: RootState) => string | null | undefined;
  /** Only a load-more marks the list complete; without a cursor it requests the first page again. */
  confirmsLastPage?: boolean;
}

const outdateList = createAction('paging/outdate-list', ({ flags }: PagedList) => ({
  payload: { key: flags.loading },
}));

function* untilOutdated({ flags }: PagedList): Saga {
  while (true) {
    const action = yield* take([outdateList.type, clearStore.type]);
    if (!outdateList.match(action) || action.payload.key === flags.loading) return;
  }
}

const unlessOutdated = (list: PagedList, saga: Saga<unknown>) =>
  race({ outdated: untilOutdated(list), saga });

const isAnySet = (state: RootState, flags: FlagName[]) => flags.some(flag => createFlagSelector(flag)(state));

/** Runs a saga that replaces the list's content. Cancels all other work on the list, as the next such saga will. */
export function* replaceList(list: PagedList, saga: Saga<unknown>): Saga {
  yield* put(outdateList(list));
  const result = yield* unlessOutdated(list, saga);
  // A load-more that started meanwhile holds a cursor of the old content.
  if ('saga' in result) yield* put(outdateList(list));
}

/** Fetches the first page and resets the paging flags. Throws on failure; run it inside `replaceList`. */
export function* fetchFirstPage({ flags, fetchPage, confirmsLastPage }: PagedList): Saga {
  const nextCursor = yield* fetchPage(null);
  yield* put(storeFlag(flags.hasLoadedAll, !nextCursor && !confirmsLastPage));
  yield* put(storeFlag(flags.hasNextPage, Boolean(nextCursor)));
  yield* put(storeFlag(flags.loadingMoreError, false));
}

/**
 * First load, retry or new search, under the `loading` and `error` flags. With `isStored` given, no request is
 * sent offline: see `fetchOrUseStored`.
 */
export function loadFirstPage(list: PagedList, { isStored }: { isStored?: boolean } = {}): Saga {
  const { loading, error } = list.flags;
  const load: Saga<unknown> =
    isStored === undefined
      ? withErrorFlag(error, fetchFirstPage(list))
      : fetchOrUseStored(error, isStored, fetchFirstPage(list));
  return replaceList(list, withFlag(loading, load));
}

/** Pull to refresh: a failure shows a toast and keeps the list. Ignored while the first page is loading. */
export function* refreshList(list: PagedList): Saga {
  const { loading, refreshing } = list.flags;
  if (yield* select(isAnySet, [loading])) return;
  const refresh = withFailureToast('Failed to refresh a list', fetchFirstPage(list));
  yield* replaceList(list, withFlag(refreshing, refresh));
}

function* fetchNextPage({ flags, fetchPage }: PagedList, cursor: string | null): Saga {
  const nextCursor = yield* fetchPage(cursor);
  yield* put(storeFlag(flags.hasLoadedAll, !nextCursor));
  yield* put(storeFlag(flags.hasNextPage, Boolean(nextCursor)));
}

/**
 * For the return to a page: `fetchPage` brings all rows that are shown up to date. Gives way to any page that the
 * learner asks for.
 */
export function* refreshListSilently(list: PagedList): Saga {
  const { loading, refreshing, loadingMore, error } = list.flags;
  if (yield* select(isAnySet, [loading, refreshing, loadingMore])) return;
  const refresh = replaceList(list, refreshSilently(error, fetchNextPage(list, null)));
  yield* race({ refresh, nextPage: take(loadingMore) });
}

/** The server sends some cursors URL-encoded. */
export const decodeCursor = (cursor: string) => {
  try {
    return decodeURIComponent(cursor);
  } catch {
    return cursor;
  }
};

/** Appends the next page. Ignored while any page of the list is loading. */
export function* loadNextPage(list: PagedList): Saga {
  const { loading, refreshing, loadingMore, loadingMoreError } = list.flags;
  if (yield* select(isAnySet, [loading, refreshing, loadingMore])) return;
  const nextCursor = yield* select(list.selectNextCursor);
  const cursor = nextCursor ? decodeCursor(nextCursor) : null;
  if (!cursor && !list.confirmsLastPage) return;
  const load = withErrorFlag(loadingMoreError, fetchNextPage(list, cursor));
  yield* unlessOutdated(list, withFlag(loadingMore, load));
}
