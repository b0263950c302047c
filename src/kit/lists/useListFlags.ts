import { useFlag } from '#/core/store/hooks';
import type { ListFlags } from '#/core/store/paging';

/** A paged list's flags, named as the props of `ListFrame` and `PaginatedList`. */
export const useListFlags = (flags: ListFlags) => ({
  isLoading: useFlag(flags.loading),
  isError: useFlag(flags.error),
  isRefreshing: useFlag(flags.refreshing),
  isLoadingMore: useFlag(flags.loadingMore),
  isLoadingMoreError: useFlag(flags.loadingMoreError),
  hasLoadedAll: useFlag(flags.hasLoadedAll),
  hasNextPage: useFlag(flags.hasNextPage),
});
