import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';

import { ToastService, type ToastType } from '#/core/services/ToastService';
import { ToastText } from '#/kit/overlays/ToastText';
import metrics from '#/kit/theme/metrics';
import { device } from '#/platform/device';

type Toast = { id: number; text: string; type: ToastType };

/** The overlay in which every toast of the application is shown, the latest replacing the one before. */
const ToastHost = () => {
  const [toast, setToast] = useState<Toast>();
  const [opacity] = useState(() => new Animated.Value(0));
  const count = useRef(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    const fade = (toValue: number) =>
      Animated.timing(opacity, {
        toValue,
        duration: metrics.FADE_ANIMATION_DURATION,
        useNativeDriver: device.system !== 'web',
      });

    ToastService.setToastReference({
      show: ({ text, type }, duration) => {
        clearTimeout(timer.current);
        count.current += 1;
        setToast({ id: count.current, text, type });
        fade(1).start();
        timer.current = setTimeout(
          () => fade(0).start(({ finished }) => finished && setToast(undefined)),
          metrics.FADE_ANIMATION_DURATION + duration,
        );
      },
    });
    return () => {
      clearTimeout(timer.current);
      ToastService.setToastReference(null);
    };
  }, [opacity]);

  if (!toast) return null;
  return (
    <Animated.View
      key={toast.id}
      accessibilityLiveRegion="polite"
      role="alert"
      style={[styles.overlay, { opacity }]}
    >
      <ToastText text={toast.text} type={toast.type} />
    </Animated.View>
  );
};

export default ToastHost;

const styles = StyleSheet.create({
  overlay: {
    position: 'absolute',
    top: device.statusBarHeight(true),
    left: 0,
    right: 0,
    margin: metrics.GRIDx2,
    elevation: 4,
    zIndex: 100,
    pointerEvents: 'none',
  },
});
