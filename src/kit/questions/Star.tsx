/*
 * Draws a star that can be filled in part, and defines the marks that the rating components turn
 * into rows of stars.
 */
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { Icon } from '#/kit/theme/Icon';

/**
 * Must stay consecutive from 1, because fills are computed from the marks and the length serves as
 * the highest mark.
 */
export const MARKS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10];

const SIZE = 25;

/** `fill` runs from 0 to 1; values outside are clamped. */
export function Star({ fill }: { fill: number }) {
  // A yellow star lies over a pale one and is cut off at the fill: 0.3 shows 7.5 of 25.
  return (
    <View style={styles.star}>
      <Icon name="star-rounded" size={SIZE} color={colors.catskillWhite} style={styles.star} />
      {fill > 0 && (
        <View style={[styles.filled, { width: SIZE * Math.min(fill, 1) }]}>
          <Icon name="star-rounded" size={SIZE} color={colors.yellowOrange} style={styles.star} />
        </View>
      )}
    </View>
  );
}

/**
 * The yellow icon keeps its full width, so it is clipped and not squeezed. `start` makes it fill
 * from the right in right-to-left layouts.
 */
const styles = StyleSheet.create({
  star: { width: SIZE },
  filled: { position: 'absolute', top: 0, start: 0, overflow: 'hidden' },
});
