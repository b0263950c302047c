import { useLayoutEffect, useMemo, useState } from 'react';

import { useAppDispatch, useAppStore, useFlag } from '#/core/store/hooks';
import { useDebouncedCallback } from '#/kit/forms/useDebouncedCallback';

import { fetchCatalogWithFilters } from '../../actions';
import { FLAGS } from '../../constants';
import { type CatalogFilters, getDefaultFiltersValue } from '../../filters';
import { catalogSelectedFiltersSelector } from '../../selectors/filters';

const SEARCH_PAUSE = 700;

/** The catalog home's search field and filters. Fetches on mount and for every new `routeFilter`. */
export function useCatalogSearch(routeFilter: object | undefined) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const isLoading = useFlag(FLAGS.home.loading);
  const initialFilter = useMemo(() => ({ ...getDefaultFiltersValue(), ...routeFilter }), [routeFilter]);
  const [request, setRequest] = useState({ initialFilter, filters: initialFilter, isTyped: false });
  /** The filters that a typed search is added to. */
  const [searchBase, setSearchBase] = useState(initialFilter);
  const [searchText, setSearchText] = useState(
    () => catalogSelectedFiltersSelector(store.getState()).search ?? '',
  );
  const [isTyping, setIsTyping] = useState(false);

  if (request.initialFilter !== initialFilter) {
    setRequest({ initialFilter, filters: initialFilter, isTyped: false });
    setSearchBase(initialFilter);
    setSearchText(initialFilter.search);
    setIsTyping(false);
  }

  const search = useDebouncedCallback((text: string) => {
    setIsTyping(false);
    setRequest({ initialFilter, filters: { ...searchBase, search: text }, isTyped: true });
  }, SEARCH_PAUSE);

  useLayoutEffect(() => search.cancel, [search, initialFilter]);
  useLayoutEffect(() => {
    dispatch(fetchCatalogWithFilters(request.filters));
  }, [dispatch, request]);

  const applyFilters = (filters: CatalogFilters) => {
    setRequest({ initialFilter, filters, isTyped: false });
    if (!searchBase.categories.every(id => filters.categories.includes(id)))
      setSearchBase(getDefaultFiltersValue());
  };
  return {
    searchText,
    isSearchPending: isTyping || (request.isTyped && isLoading),
    changeSearchText: (text: string) => {
      setSearchText(text);
      setIsTyping(true);
      search.run(text);
    },
    applyFilters,
    retry: () => applyFilters(request.filters),
  };
}
