import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { animate } from '#/kit/theme/animate';
import { useColors } from '#/kit/theme/customization';
import { direction } from '#/platform/direction';

interface TimedProgressBarProps {
  duration?: number;
  backgroundColor?: string;
  barColor?: string;
  height?: number;
  rounded?: boolean;
}

/** Fills once, in `duration` milliseconds. */
export function TimedProgressBar({
  duration = 3000,
  backgroundColor = '#ddd',
  barColor = '#000',
  height = 5,
  rounded = false,
}: TimedProgressBarProps) {
  const { primary, primaryLight, useGradient } = useColors();
  const [progress] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const fill = animate(progress, {
      toValue: 1,
      duration,
      easing: Easing.linear,
      isInteraction: false,
    });
    fill.start();
    return () => fill.stop();
  }, [progress, duration]);

  const transformOrigin = direction.isRTL() ? 'right' : 'left';
  return (
    <View style={[styles.track, { height, backgroundColor, borderRadius: rounded ? height / 2 : 0 }]}>
      <Animated.View style={[styles.fill, { transformOrigin, transform: [{ scaleX: progress }] }]}>
        <LinearGradient
          colors={[barColor, useGradient ? primaryLight : primary]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.fill}
        />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  track: { alignSelf: 'stretch', overflow: 'hidden' },
  fill: { flex: 1 },
});
