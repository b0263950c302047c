import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';

import { EventBus } from '#/core/services/EventBus';
import { useAppDispatch, useAppStore } from '#/core/store/hooks';
import { fetchStep } from '#/modules/learning';
import { appState } from '#/platform/appState';

import {
  PING_INTERVAL,
  startSessionTimeTracking,
  stopSessionTimeTracking,
  stopStepTracking,
  updateSessionTime,
} from '../tracking/actions';
import { isStepTrackedSelector } from '../tracking/reducer';

type ForwardAction = (navigate: () => void) => void;

interface StepVisit {
  trainingId: number;
  stepId: number;
  showContent: boolean;
  /** Called when the step closes, and with the time of a video that the app's timers missed. */
  saveTimeSpent?: (missedSeconds?: number) => void;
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

/** Android's full-screen player stops the app's timers, so the time played there is added afterwards. */
function useFullscreenPlaytime(stepId: number, saveTimeSpent: StepVisit['saveTimeSpent']) {
  const store = useAppStore();
  const add = useEffectEvent((seconds: number) => {
    saveTimeSpent?.(seconds);
    if (!isStepTrackedSelector(store.getState(), stepId)) return;
    for (let left = seconds * 1000; left >= PING_INTERVAL; left -= PING_INTERVAL) {
      store.dispatch(updateSessionTime(stepId));
    }
  });
  useEffect(() => {
    const id = EventBus.subscribe(EventBus.EVENTS.VIDEO_PLAYED_IN_BACKGROUND, seconds => add(seconds));
    return () => EventBus.remove(id);
  }, []);
}

/**
 * Opens the step on mount and closes it as its route is removed, which can be a transition before the unmount.
 * Every way of leaving first goes through the forward action that the body registered.
 */
export function useStepVisit({ trainingId, stepId, showContent, saveTimeSpent }: StepVisit) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const forwardAction = useRef<ForwardAction>(undefined);
  const notifyClosed = useEffectEvent(() => saveTimeSpent?.());
  usePingsInForeground(stepId);
  useFullscreenPlaytime(stepId, saveTimeSpent);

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
