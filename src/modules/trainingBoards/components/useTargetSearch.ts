import { useState } from 'react';

import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { useDebouncedCallback } from '#/kit/forms/useDebouncedCallback';
import { metrics } from '#/kit/theme/metrics';

import { refreshBoardsToShare } from '../actions';
import { FLAGS } from '../constants';

export function useTargetSearch(trainingId: number) {
  const dispatch = useAppDispatch();
  const isConnected = useAppSelector(isConnectedSelector);
  const isRefreshing = useFlag(FLAGS.refreshing);
  const [term, setTerm] = useState('');
  const [settledTerm, setSettledTerm] = useState('');

  const search = useDebouncedCallback((settled: string) => {
    if (settled === settledTerm) return;
    setSettledTerm(settled);
    dispatch(refreshBoardsToShare(trainingId, settled));
  }, metrics.SEARCH_DEBOUNCE_DURATION);

  return {
    term,
    isSearching: isRefreshing || (isConnected && term !== settledTerm),
    changeTerm: (next: string) => {
      setTerm(next);
      search.run(next);
    },
  };
}
