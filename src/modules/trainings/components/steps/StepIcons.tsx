import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { animate } from '#/kit/theme/animate';
import { Icon, type IconName } from '#/kit/theme/Icon';

const SIZE = 45;

export function StepStatusIcon({ iconName, done = false }: { iconName?: IconName; done?: boolean }) {
  return (
    <View style={[styles.circle, styles.outlined, done && styles.done]}>
      {iconName && (
        <Icon name={iconName} size={SIZE / 2} color={done ? colors.polarGrey : colors.baliHaiGrey} />
      )}
    </View>
  );
}

export function StepSyncingIcon() {
  const [turn] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const spin = Animated.loop(
      animate(turn, {
        toValue: 1,
        duration: 1000,
        easing: Easing.linear,
        isInteraction: false,
      }),
    );
    spin.start();
    return () => spin.stop();
  }, [turn]);

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });
  return (
    <Animated.View style={[styles.circle, styles.syncing, { transform: [{ rotate }] }]}>
      <Icon name="sync" size={0.6 * SIZE} color={colors.white} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
  },
  outlined: { borderWidth: 1, borderColor: colors.baliHaiGrey },
  done: { backgroundColor: colors.baliHaiGrey },
  syncing: { backgroundColor: colors.orange },
});
