/*
 * Turns a status into one of three looks: a gradient disc with a white icon, a bare grey icon, or
 * an empty ring. The two tables are asked in turn, and whatever neither knows ends up as the ring.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { Icon } from '#/kit/theme/Icon';

const SUCCESS = { gradient: ['#00edb5', '#00c8eb'], icon: 'done' } as const;

/**
 * A disc with two equal colours looks flat. A new key here is accepted by the `status` prop
 * without further changes.
 */
const DISCS = {
  success: SUCCESS,
  correct: SUCCESS,
  failed: { gradient: ['#ffcca1', '#ed359a'], icon: 'fail' },
  pending: { gradient: ['#fec450', '#fda73f'], icon: 'pending' },
  fails: { gradient: ['#dc3545', '#dc3545'], icon: 'fail' },
  done: { gradient: ['#66BB6A', '#66BB6A'], icon: 'done' },
  incorrect: { gradient: ['#fec450', '#eb4800'], icon: 'fail' },
} as const;

const GLYPHS = { locked: 'lock-line', notaccessible: 'hourglass' } as const;

/**
 * Only a record's own keys count. With `in`, a status such as "toString" would match an inherited
 * method and the lookup would return no gradient.
 */
const isKeyOf = <T extends object>(record: T, key: PropertyKey): key is keyof T => Object.hasOwn(record, key);

interface StatusBadgeProps {
  /** An unknown status is shown as not started. */
  status?: keyof typeof DISCS | keyof typeof GLYPHS | 'notstarted' | (string & {}) | null;
  size?: number;
}

export function StatusBadge({ status, size = 20 }: StatusBadgeProps) {
  const circle = { width: size, height: size, borderRadius: size / 2 };

  if (status && isKeyOf(DISCS, status)) {
    const { gradient, icon } = DISCS[status];
    return (
      <LinearGradient colors={gradient} start={TOP_LEFT} end={BOTTOM_RIGHT} style={[styles.disc, circle]}>
        <Icon name={icon} size={size / 2} color={colors.white} />
      </LinearGradient>
    );
  }
  if (status && isKeyOf(GLYPHS, status)) {
    return <Icon name={GLYPHS[status]} size={size} color={colors.baliHaiGrey} />;
  }
  return <View style={[styles.emptyCircle, circle]} />;
}

/**
 * Declared after the component, which is fine because it is read only at render time, when the
 * module has finished loading.
 */
const TOP_LEFT = { x: 0, y: 0 };
const BOTTOM_RIGHT = { x: 1, y: 1 };

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center' },
  emptyCircle: { borderWidth: 1, borderColor: colors.baliHaiGrey },
});
