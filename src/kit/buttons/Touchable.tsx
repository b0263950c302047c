import type { Ref } from 'react';
import {
  type GestureResponderEvent,
  TouchableOpacity,
  type TouchableOpacityProps,
  type View,
} from 'react-native';
import { TouchableOpacity as GestureTouchableOpacity } from 'react-native-gesture-handler';

import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

type PressEvent = 'onPressIn' | 'onPressOut' | 'onLongPress';

/** Gesture Handler's touchable passes no event. */
type PressHandlers = { [Name in PressEvent]?: (event?: GestureResponderEvent) => void };

export interface TouchableProps extends Omit<TouchableOpacityProps, 'onPress' | PressEvent>, PressHandlers {
  onPress?: () => void;
  /** Use inside a gesture-driven container, which would otherwise capture the touch. */
  useGestureHandler?: boolean;
  ref?: Ref<View>;
}

/** The base of every pressable, with a shared pressed opacity and hit slop. */
export function Touchable({ useGestureHandler = false, ref, onPress, ...props }: TouchableProps) {
  // In the browser, Gesture Handler's touchable already renders a button.
  const needsRole = onPress && !(useGestureHandler && device.system === 'web');
  const sharedProps = {
    activeOpacity: metrics.ACTIVE_OPACITY,
    accessibilityRole: needsRole ? ('button' as const) : undefined,
    ...props,
    // Drop the event, so a handler with an optional parameter doesn't receive it.
    onPress: onPress && (() => onPress()),
    hitSlop: metrics.HIT_SLOP,
  };
  if (useGestureHandler) return <GestureTouchableOpacity {...sharedProps} />;
  return <TouchableOpacity ref={ref} {...sharedProps} />;
}
