/*
 * Loads the users with whom a direct message can be opened, page by page and filtered by a search
 * text. Each saga turns its input into a paged-list description and passes it to the shared paging
 * helpers. Through that description they reach fetchUsersList, which makes the request, stores the
 * page and returns the cursor for the next one.
 */
import { api } from '#/core/api/api';
import type { Id } from '#/core/api/values';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select } from '#/core/store/effects';
import { withFailureToast } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import {
  fetchFirstPage,
  loadFirstPage,
  loadNextPage,
  type PagedList,
  refreshList,
  replaceList,
} from '#/core/store/paging';

import { type loadMoreUsers, storeUsersList } from '../actions';
import { FLAGS, NB_MESSAGES_PER_FETCH, USERS_FLAGS } from '../constants';
import { formatUsers } from '../formatters';
import type { UsersResponse } from '../responses';
import { buildUsersQueryParams } from '../utils';

type SearchAction = { payload: { search: string } };

/**
 * A null or otherwise falsy id becomes null, which fetchUsersList takes as a request for the first
 * page; 42 becomes '42'.
 */
const toCursor = (id: Id | null) => (id ? String(id) : null);

function* fetchUsersList(search: string, lastShownId: string | null): Saga<string | null> {
  const isLoadMore = lastShownId !== null;
  if (!isLoadMore) yield* put(storeFlag(USERS_FLAGS.hasLoadedAll, false));
  const query = `limit=${NB_MESSAGES_PER_FETCH}${buildUsersQueryParams({ search, lastShownId })}`;
  const response = yield* api.get<UsersResponse>(
    `/communities/getUsersAvailableToOpenDirectMessage?${query}`,
  );
  const { list, lastShownUser } = formatUsers(response);
  yield* put(storeUsersList(list, lastShownUser, isLoadMore));
  return toCursor(lastShownUser);
}

const usersList = (search: string, lastShownUser: Id | null = null): PagedList => ({
  flags: USERS_FLAGS,
  fetchPage: cursor => fetchUsersList(search, cursor),
  // The cursor comes from the arguments given when the list was built, not from the store, so it
  // stays null unless a last shown user was passed.
  selectNextCursor: () => toCursor(lastShownUser),
});

export function* fetchUsersListSaga(): Saga {
  if (yield* select(isConnectedSelector)) yield* loadFirstPage(usersList(''));
}

export const refreshUsersSaga = ({ payload }: SearchAction) => refreshList(usersList(payload.search));

export function searchUsersSaga({ payload }: SearchAction) {
  const list = usersList(payload.search);
  const search = withFailureToast('Failed to search users', fetchFirstPage(list));
  return replaceList(list, withFlag(FLAGS.USERS_SEARCH_LOADING, search));
}

export const loadMoreUsersSaga = ({ payload }: ReturnType<typeof loadMoreUsers>) =>
  loadNextPage(usersList(payload.search, payload.lastShownUser));
