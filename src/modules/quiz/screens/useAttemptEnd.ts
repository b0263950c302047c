import { useEffect } from 'react';

import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppSelector } from '#/core/store/hooks';

import { isAttemptOverSelector } from '../selectors';

type AttemptRoute = { key: string; params: { stepId: number } };

/**
 * Closes a screen of an attempt that is over, also one that is covered by another screen or that the browser's
 * history brings back. Returns whether it is over.
 */
export function useAttemptEnd({ key, params: { stepId } }: AttemptRoute, isAnswering = true) {
  const isOver = useAppSelector(state => isAnswering && isAttemptOverSelector(state, stepId));
  useEffect(() => {
    if (isOver) NavigationService.close(key);
  }, [isOver, key]);
  return isOver;
}
