import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import { createFlagSelector, type FlagName, storeFlag } from '#/core/store/flags';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';

/**
 * Gives a field back the text that a failed post or a covered screen left in the flag, once, when its screen is on
 * top. Returns that text until then. Flags live in memory and a sign-out clears them.
 */
export function useUnsentText(flag: FlagName, restore: (text: string) => void, isPosting = false) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const text = useAppSelector(createFlagSelector<string>(flag, ''));
  const giveBack = useEffectEvent(restore);
  const isReady = text !== '' && isFocused && !isPosting;

  useEffect(() => {
    if (!isReady) return;
    giveBack(text);
    dispatch(storeFlag(flag, ''));
  }, [dispatch, flag, isReady, text]);

  return text;
}
