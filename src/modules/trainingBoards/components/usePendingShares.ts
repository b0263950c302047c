import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';

import { useAppDispatch } from '#/core/store/hooks';

import { shareTrainingOnCommunity } from '../actions';

const CANCEL_WINDOW = 4000;

/**
 * Delays each share so that it can be cancelled. The screen holds the timers, because a row can scroll out of
 * the list at any time. Leaving the screen cancels them, and so does a target leaving `shownKeys`, because its
 * "Cancel" is gone.
 */
export function usePendingShares(trainingId: number, message: string, shownKeys: string[]) {
  const dispatch = useAppDispatch();
  const [timers] = useState(() => new Map<string, ReturnType<typeof setTimeout>>());
  const [pendingKeys, setPendingKeys] = useState<string[]>([]);

  const cancel = useCallback(
    (key: string) => {
      clearTimeout(timers.get(key));
      timers.delete(key);
      setPendingKeys([...timers.keys()]);
    },
    [timers],
  );

  const start = useCallback(
    (key: string) => {
      if (timers.has(key)) return;
      const send = () => {
        cancel(key);
        dispatch(shareTrainingOnCommunity(trainingId, key, message));
      };
      timers.set(key, setTimeout(send, CANCEL_WINDOW));
      setPendingKeys([...timers.keys()]);
    },
    [timers, cancel, dispatch, trainingId, message],
  );

  useEffect(() => {
    [...timers.keys()].filter(key => !shownKeys.includes(key)).forEach(cancel);
  }, [timers, cancel, shownKeys]);

  useFocusEffect(useCallback(() => () => [...timers.keys()].forEach(cancel), [timers, cancel]));

  return { pendingKeys, start, cancel };
}
