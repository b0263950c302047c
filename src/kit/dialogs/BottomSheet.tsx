import { type ReactNode, type Ref, useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector, TouchableOpacity } from 'react-native-gesture-handler';
import Animated, {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { colors } from '#/core/colors';
import { GestureTouchableContext } from '#/kit/buttons/Touchable';

import { ModalLayer } from './ModalLayer';
import { Overlay } from './Overlay';

export interface BottomSheetHandle {
  show: () => void;
  hide: () => void;
}

interface BottomSheetProps {
  ref?: Ref<BottomSheetHandle>;
  accessibilityLabel: string;
  /** The open sheet's height, including its handle. */
  height: number;
  /** The fraction of the parent's height that the sheet can expand to. Only the handle drags it then. */
  tallShare?: number;
  /** Allows slight overdrag at the top. */
  isElastic?: boolean;
  /** Called when the sheet starts closing, for any reason. */
  onHide?: () => void;
  children?: ReactNode;
}

export const SHEET_HANDLE_HEIGHT = 28;

const SLIDE = { duration: 250 };
const ELASTICITY = 0.15;
/** How far ahead, in seconds, the release velocity is projected to pick a snap point. */
const FLING_TIME = 0.15;

/** A sheet that slides up from the bottom of its screen. Starts closed. */
export function BottomSheet({
  ref,
  accessibilityLabel,
  height,
  tallShare,
  isElastic = false,
  onHide,
  children,
}: BottomSheetProps) {
  const [isOpen, setIsOpen] = useState(false);
  const [isPresent, setIsPresent] = useState(false);
  const [parentHeight, setParentHeight] = useState(useWindowDimensions().height);

  const restHeight = Math.min(height, parentHeight);
  const topHeight = tallShare ? Math.max(restHeight, parentHeight * tallShare) : restHeight;
  const scrolls = Boolean(tallShare) || height > parentHeight;
  /** The sheet's visible height. */
  const raised = useSharedValue(0);
  const raisedBefore = useSharedValue(0);
  /** While the sheet closes, a drag would stop it half open. */
  const isClosing = useSharedValue(false);

  const show = () => {
    setIsPresent(true);
    setIsOpen(true);
  };
  const hide = () => setIsOpen(false);
  useImperativeHandle(ref, () => ({ show, hide }));

  const reportHide = useEffectEvent(() => onHide?.());
  useEffect(() => {
    if (isOpen) return () => reportHide();
  }, [isOpen]);

  useEffect(() => {
    isClosing.set(!isOpen);
    const slide = withTiming(isOpen ? restHeight : 0, SLIDE, finished => {
      if (finished && !isOpen) scheduleOnRN(setIsPresent, false);
    });
    raised.set(slide);
  }, [raised, isClosing, isOpen, restHeight]);

  const createDrag = () =>
    Gesture.Pan()
      .activeOffsetY([-8, 8])
      .failOffsetX([-16, 16])
      .onStart(() => {
        raisedBefore.set(raised.get());
      })
      .onUpdate(({ translationY }) => {
        if (isClosing.get()) return;
        const wanted = raisedBefore.get() - translationY;
        const beyond = Math.max(0, wanted - topHeight) * (isElastic ? ELASTICITY : 0);
        raised.set(Math.max(0, Math.min(wanted, topHeight)) + beyond);
      })
      .onEnd(({ velocityY }) => {
        if (isClosing.get()) return;
        const aim = raised.get() - velocityY * FLING_TIME;
        if (aim < restHeight / 2) {
          scheduleOnRN(hide);
        } else {
          raised.set(withTiming(aim > (restHeight + topHeight) / 2 ? topHeight : restHeight, SLIDE));
        }
      });

  const overlayStyle = useAnimatedStyle(() => ({
    opacity: interpolate(raised.get(), [0, restHeight], [0, 1], Extrapolation.CLAMP),
  }));
  const sheetStyle = useAnimatedStyle(() => {
    const sheetHeight = Math.max(raised.get(), restHeight);
    return { height: sheetHeight, transform: [{ translateY: sheetHeight - raised.get() }] };
  });

  if (!isPresent) return null;
  return (
    <ModalLayer
      aria-label={accessibilityLabel}
      isOpen={isOpen}
      onRequestClose={hide}
      onLayout={({ nativeEvent }) => setParentHeight(nativeEvent.layout.height)}
    >
      <Animated.View style={[StyleSheet.absoluteFill, overlayStyle]}>
        <Overlay onPress={hide} />
      </Animated.View>
      <Animated.View style={[styles.sheet, sheetStyle]}>
        <GestureDetector gesture={createDrag().withTestId('handle')}>
          <View style={styles.handleArea}>
            <View style={styles.handle} />
          </View>
        </GestureDetector>
        <GestureDetector gesture={createDrag().enabled(!scrolls)}>
          <View style={styles.panel}>
            <GestureTouchableContext value={TouchableOpacity}>{children}</GestureTouchableContext>
          </View>
        </GestureDetector>
      </Animated.View>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  sheet: { position: 'absolute', bottom: 0, left: 0, right: 0 },
  handleArea: { height: SHEET_HANDLE_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  handle: { width: 40, height: 8, borderRadius: 4, backgroundColor: colors.catskillWhite },
  panel: {
    flex: 1,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
});
