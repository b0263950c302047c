import { useMemo } from 'react';

import { useAppSelector } from '#/core/store/hooks';

import { allReactionsSelector } from '../../selectors/records';
import { usersReactionsGenerator } from '../../selectors/views';

/** The reactions that a message shows. */
export function useReactions(messageId?: number) {
  const selector = useMemo(() => usersReactionsGenerator(messageId), [messageId]);
  return useAppSelector(selector) ?? [];
}

export const useEmoji = (reactionId: number) =>
  useAppSelector(state => allReactionsSelector(state).find(({ id }) => id === reactionId)?.emoji ?? '');
