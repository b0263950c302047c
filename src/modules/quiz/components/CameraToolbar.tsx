import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { createTapGuard } from '#/kit/buttons/createTapGuard';
import { Touchable } from '#/kit/buttons/Touchable';
import { animate } from '#/kit/theme/animate';
import { useColors } from '#/kit/theme/customization';
import { getBottomSpace } from '#/kit/theme/deviceSpaces';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';
import type { CameraType } from '#/platform/videoRecorder/types';

const FLIP_ICON_SIZE = device.isTablet ? 44 : 32;
const DISC_SIZE = device.isTablet ? 84 : 42;
const RING_SIZE = device.isTablet ? 120 : 60;
const STROKE = 3;
const RADIUS = (RING_SIZE - STROKE) / 2;
const CIRCUMFERENCE = 2 * Math.PI * RADIUS;
const TICK = 250;
const FLIP_DURATION = 700;

/** Milliseconds since the recording started. */
function useElapsed(capturing: boolean) {
  const [elapsed, setElapsed] = useState(0);
  useEffect(() => {
    if (!capturing) return;
    const start = performance.now();
    const timer = setInterval(() => setElapsed(performance.now() - start), TICK);
    return () => {
      clearInterval(timer);
      setElapsed(0);
    };
  }, [capturing]);
  return elapsed;
}

function ProgressRing({ progress }: { progress: number }) {
  const { primary } = useColors();
  const circle = { cx: RING_SIZE / 2, cy: RING_SIZE / 2, r: RADIUS, fill: 'none', strokeWidth: STROKE };
  return (
    <View style={styles.ring}>
      <Svg width={RING_SIZE} height={RING_SIZE}>
        <Circle {...circle} stroke={colors.white} />
        <Circle
          {...circle}
          stroke={progress >= 1 ? colors.red : primary}
          strokeDasharray={[CIRCUMFERENCE, CIRCUMFERENCE]}
          strokeDashoffset={CIRCUMFERENCE * (1 - Math.min(progress, 1))}
        />
      </Svg>
    </View>
  );
}

type FlipButtonProps = Pick<CameraToolbarProps, 'capturing' | 'cameraType' | 'setCameraType'>;

function FlipButton({ capturing, cameraType, setCameraType }: FlipButtonProps) {
  const isFront = cameraType === 'front';
  const [turn] = useState(() => new Animated.Value(Number(isFront)));
  const flip = () => {
    setCameraType(isFront ? 'back' : 'front');
    animate(turn, {
      toValue: Number(!isFront),
      duration: FLIP_DURATION,
      easing: Easing.inOut(Easing.ease),
    }).start();
  };
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });
  return (
    <Touchable accessibilityLabel={i18n.t('change')} disabled={capturing} onPress={flip} style={styles.side}>
      <Animated.View style={[capturing && styles.disabled, { transform: [{ rotate }] }]}>
        <Icon name="sync" size={FLIP_ICON_SIZE} color={colors.white} />
      </Animated.View>
    </Touchable>
  );
}

interface CameraToolbarProps {
  capturing: boolean;
  cameraType: CameraType;
  isConnected: boolean;
  /** The longest recording, in milliseconds. */
  videoDuration: number;
  startRecording: () => void;
  stopRecording: () => void;
  setCameraType: (cameraType: CameraType) => void;
}

export function CameraToolbar({
  isConnected,
  videoDuration,
  startRecording,
  stopRecording,
  ...flipProps
}: CameraToolbarProps) {
  const { capturing } = flipProps;
  const elapsed = useElapsed(capturing);
  // A recording that is stopped at once fails on Android.
  const [onFirstTap] = useState(() => createTapGuard(performance.now()));
  return (
    <View style={[styles.bar, isConnected && { paddingBottom: metrics.GRIDx4 + getBottomSpace() }]}>
      <View style={styles.side} />
      <Touchable
        accessibilityLabel={i18n.t(capturing ? 'finish' : 'exam_camera')}
        onPress={() => onFirstTap(capturing ? stopRecording : startRecording)}
        style={styles.capture}
      >
        <ProgressRing progress={elapsed / videoDuration} />
        <View style={[styles.disc, capturing && styles.recording]} />
      </Touchable>
      <FlipButton {...flipProps} />
    </View>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-around',
    padding: metrics.GRIDx4,
  },
  side: { ...centred, width: FLIP_ICON_SIZE + 20, height: FLIP_ICON_SIZE + 20 },
  disabled: { opacity: 0.5 },
  capture: { ...centred, width: RING_SIZE, height: RING_SIZE, borderRadius: RING_SIZE / 2 },
  // An SVG circle starts at three o'clock.
  ring: { position: 'absolute', transform: [{ rotate: '-90deg' }] },
  disc: { width: DISC_SIZE, height: DISC_SIZE, borderRadius: DISC_SIZE / 2, backgroundColor: colors.white },
  recording: { backgroundColor: colors.red },
});
