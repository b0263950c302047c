import { useCallback, useEffect, useState } from 'react';
import { AccessibilityInfo, Animated, StyleSheet } from 'react-native';

import { ToastService, type ToastType } from '#/core/services/ToastService';
import { animate } from '#/kit/theme/animate';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { ToastText } from './ToastText';

interface Toast {
  id: number;
  text: string;
  type: ToastType;
  duration: number;
}

function PassingToast({ text, type, duration, onEnd }: Toast & { onEnd: () => void }) {
  const [opacity] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const fade = (toValue: number) =>
      animate(opacity, {
        toValue,
        duration: metrics.FADE_ANIMATION_DURATION,
        isInteraction: false,
      });
    const passage = Animated.sequence([fade(1), Animated.delay(duration), fade(0)]);
    passage.start(({ finished }) => finished && onEnd());
    return () => passage.stop();
  }, [opacity, duration, onEnd]);

  useEffect(() => {
    // The other platforms announce live regions automatically.
    if (device.system === 'ios') AccessibilityInfo.announceForAccessibility(text);
  }, [text]);

  return (
    <Animated.View
      accessibilityLiveRegion="polite"
      role="alert"
      style={[styles.overlay, { top: device.statusBarHeight(true), opacity }]}
    >
      <ToastText text={text} type={type} />
    </Animated.View>
  );
}

/** Renders the app's toasts. A new toast replaces the current one. */
export function ToastHost() {
  const [toast, setToast] = useState<Toast>();
  const hide = useCallback(() => setToast(undefined), []);

  useEffect(() => {
    let id = 0;
    ToastService.setToastReference({
      show: (shown, duration) => {
        id += 1;
        setToast({ ...shown, id, duration });
      },
      hide,
    });
    return () => ToastService.setToastReference(null);
  }, [hide]);

  return toast ? <PassingToast key={toast.id} {...toast} onEnd={hide} /> : null;
}

const styles = StyleSheet.create({
  overlay: {
    position: 'absolute',
    left: 0,
    right: 0,
    margin: metrics.GRIDx2,
    elevation: 4,
    zIndex: 100,
    pointerEvents: 'none',
  },
});
