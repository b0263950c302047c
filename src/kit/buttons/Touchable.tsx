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

/** A gesture-driven touchable reports no event. */
type PressHandlers = { [Name in PressEvent]?: (event?: GestureResponderEvent) => void };

export interface TouchableProps extends Omit<TouchableOpacityProps, 'onPress' | PressEvent>, PressHandlers {
  onPress?: () => void;
  /** For a place inside a container that is itself driven by gestures and would take the touch. */
  useGestureHandler?: boolean;
  ref?: Ref<View>;
}

/** Every pressable thing: all fade alike, and can be hit a little beside their edge. */
export function Touchable({ useGestureHandler = false, ref, onPress, ...props }: TouchableProps) {
  // In the browser, the gesture-driven one stands in a button of its own.
  const needsRole = onPress && !(useGestureHandler && device.system === 'web');
  const sharedProps = {
    activeOpacity: metrics.ACTIVE_OPACITY,
    accessibilityRole: needsRole ? ('button' as const) : undefined,
    ...props,
    // Without the event, which a handler with an optional parameter would take for a value.
    onPress: onPress && (() => onPress()),
    hitSlop: metrics.HIT_SLOP,
  };
  if (useGestureHandler) return <GestureTouchableOpacity {...sharedProps} />;
  return <TouchableOpacity ref={ref} {...sharedProps} />;
}
