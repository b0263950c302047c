import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { device } from '#/platform/device';

interface TabPageProps {
  index: number;
  isCurrent: boolean;
  width: number;
  position: SharedValue<number>;
  children: ReactNode;
}

/** One page of a tab view. Out of sight, it is out of reach of keyboard and screen reader too. */
export function TabPage({ index, isCurrent, width, position, children }: TabPageProps) {
  const [isInSight, setIsInSight] = useState(isCurrent);
  useAnimatedReaction(
    () => Math.abs(position.get() - index) < 1,
    (now, before) => {
      if (now !== before) scheduleOnRN(setIsInSight, now);
    },
  );
  const isHidden = device.system === 'web' && !isInSight && !isCurrent;
  return (
    <View
      aria-hidden={!isCurrent}
      style={[styles.page, { width, start: index * width }, isHidden && styles.hidden]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { position: 'absolute', top: 0, bottom: 0 },
  hidden: { display: 'none' },
});
