import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';

import { useAppDispatch, useAppStore } from '#/core/store/hooks';
import { fetchStep } from '#/modules/learning';
import { appState } from '#/platform/appState';

import { startSessionTimeTracking, stopSessionTimeTracking, stopStepTracking } from '../tracking/actions';
import { isStepTrackedSelector } from '../tracking/reducer';

type ForwardAction = (navigate: () => void) => void;

interface StepVisit {
  trainingId: number;
  stepId: number;
  showContent: boolean;
  onClose: () => void;
}

/** Pings count foreground time only. */
function usePingsInForeground(stepId: number) {
  const store = useAppStore();
  useEffect(
    () =>
      appState.subscribe(state => {
        if (!isStepTrackedSelector(store.getState(), stepId)) return;
        store.dispatch(state === 'active' ? startSessionTimeTracking(stepId) : stopSessionTimeTracking());
      }),
    [store, stepId],
  );
}

/**
 * Opens the step on mount and closes it as its route is removed, which can be a transition before the unmount.
 * Every way of leaving first goes through the forward action that the body registered.
 */
export function useStepVisit({ trainingId, stepId, showContent, onClose }: StepVisit) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const forwardAction = useRef<ForwardAction>(undefined);
  const notifyClosed = useEffectEvent(onClose);
  usePingsInForeground(stepId);

  const setNavigationForwardAction = useCallback((action: ForwardAction) => {
    forwardAction.current = action;
  }, []);

  const leave = useCallback((navigate: () => void) => {
    if (!forwardAction.current) return navigate();
    forwardAction.current(() => {
      forwardAction.current = undefined;
      navigate();
    });
  }, []);

  useLayoutEffect(() => {
    let isOpen = true;
    const close = () => {
      if (!isOpen) return;
      isOpen = false;
      dispatch(stopStepTracking(stepId));
      notifyClosed();
    };
    dispatch(fetchStep(trainingId, stepId, showContent));

    // Covers the header's button, the system key and the browser's Back button.
    const unsubscribe = navigation.addListener('beforeRemove', event => {
      if (!forwardAction.current) return close();
      event.preventDefault();
      leave(() => {
        if (!isOpen) return;
        close();
        navigation.dispatch(event.data.action);
      });
    });
    return () => {
      unsubscribe();
      close();
    };
  }, [dispatch, navigation, leave, trainingId, stepId, showContent]);

  return { leave, setNavigationForwardAction };
}
