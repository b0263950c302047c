import { useEffect, useState } from 'react';

import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { useDebouncedValue } from '#/kit/forms/useDebouncedValue';
import { containsText, isLongEnoughToSearch } from '#/kit/text/plainText';
import { metrics } from '#/kit/theme/metrics';

import { cleanUsersAvailableToShareTraining, searchUsersAvailableToShareTraining } from '../../actions';
import { type ShareUserRow, usersAvailableToShareTrainingSelector } from '../../selectors/training';

/** The search text, and the users that match it and are not recipients yet. */
export function useRecipientSearch(trainingId: number, recipients: ShareUserRow[]) {
  const dispatch = useAppDispatch();
  const users = useAppSelector(state => usersAvailableToShareTrainingSelector(state, trainingId));
  const [text, setText] = useState('');
  const settled = useDebouncedValue(text, metrics.SEARCH_DEBOUNCE_DURATION);

  useEffect(() => {
    dispatch(
      isLongEnoughToSearch(settled)
        ? searchUsersAvailableToShareTraining(trainingId, settled)
        : cleanUsersAvailableToShareTraining(),
    );
  }, [dispatch, trainingId, settled]);

  const isSuggested = ({ id, displayName }: ShareUserRow) =>
    !recipients.some(recipient => recipient.id === id) && containsText(displayName, text.trim());

  return {
    text,
    suggestions: isLongEnoughToSearch(text) ? users.filter(isSuggested) : [],
    changeText: setText,
  };
}
