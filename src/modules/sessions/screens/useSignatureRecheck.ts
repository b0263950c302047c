import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import type { SignatureParent } from '#/core/navigation/routes';
import { useAppDispatch } from '#/core/store/hooks';
import { useOnReconnect } from '#/core/store/useOnReconnect';
import { appState } from '#/platform/appState';

import { recheckSignature } from '../actions';

/**
 * Looks for a signature when the learner returns to the app, because the next half day may have begun, and when the
 * connection returns, which can be a moment later.
 */
export function useSignatureRecheck(screen: SignatureParent) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const recheck = () => {
    if (navigation.isFocused() && appState.current() !== 'background') dispatch(recheckSignature(screen));
  };
  useOnReconnect(recheck);

  const onReturn = useEffectEvent(recheck);
  useEffect(() => {
    let previous = appState.current();
    return appState.subscribe(state => {
      if (state === 'active' && previous === 'background') onReturn();
      previous = state;
    });
  }, []);
}
