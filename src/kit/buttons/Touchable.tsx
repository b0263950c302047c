import { createContext, createElement, type KeyboardEvent, type Ref, use } from 'react';
import {
  type GestureResponderEvent,
  TouchableOpacity,
  type TouchableOpacityProps,
  type View,
} from 'react-native';

import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';
import { GestureTouchable } from '#/platform/gestures';

import { getPressRetention } from './Pressable';

type PressEvent = 'onPressIn' | 'onPressOut' | 'onLongPress';

/** Gesture Handler's touchable passes no event. */
type PressHandlers = { [Name in PressEvent]?: (event?: GestureResponderEvent) => void };

export interface TouchableProps
  extends Omit<TouchableOpacityProps, 'onPress' | 'hitSlop' | PressEvent>, PressHandlers {
  onPress?: () => void;
  /** For a control that touches an earlier one, whose touches the hit slop would take. */
  hitSlop?: 0;
  /** Use inside a gesture-driven container, which would otherwise capture the touch. */
  useGestureHandler?: boolean;
  ref?: Ref<View>;
}

/** In the browser, a gesture-driven container provides Gesture Handler's touchable, which is not loaded at launch. */
export const GestureTouchableContext = createContext(GestureTouchable);

/** A keyboard has no long press; it has the shortcut for context menus. */
const getLongPressKeyProps = (onLongPress: () => void) => ({
  onKeyDownCapture: (event: KeyboardEvent) => {
    if (event.key !== 'F10' || !event.shiftKey || event.target !== event.currentTarget) return;
    event.preventDefault();
    onLongPress();
  },
});

/** The base of every pressable, with a shared pressed opacity and hit slop. */
export function Touchable({ useGestureHandler = false, ref, onPress, hitSlop, ...props }: TouchableProps) {
  const gestureTouchable = useGestureHandler ? use(GestureTouchableContext) : undefined;
  // In the browser, Gesture Handler's touchable already renders a button.
  const needsRole = onPress && !(gestureTouchable && device.system === 'web');
  const sharedProps = {
    activeOpacity: metrics.ACTIVE_OPACITY,
    accessibilityRole: needsRole ? ('button' as const) : undefined,
    ...props,
    ...(props.onLongPress && device.system === 'web' && getLongPressKeyProps(props.onLongPress)),
    // Drop the event, so a handler with an optional parameter doesn't receive it.
    onPress: onPress && (() => onPress()),
    hitSlop: hitSlop ?? metrics.HIT_SLOP,
  };
  if (gestureTouchable) return createElement(gestureTouchable, sharedProps);
  return <TouchableOpacity ref={ref} pressRetentionOffset={getPressRetention()} {...sharedProps} />;
}
