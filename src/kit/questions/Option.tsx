import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Pressable } from '#/kit/buttons/Pressable';
import { metrics } from '#/kit/theme/metrics';

interface OptionProps extends PropsWithChildren {
  role: 'radio' | 'checkbox';
  label: string;
  isChecked: boolean;
  /** Without it the option is read-only. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A radio button or checkbox of any shape. It has no hit slop, which would overlap its neighbours. */
export function Option({ role, label, isChecked, onPress, style, children }: OptionProps) {
  return (
    <Pressable
      role={role}
      aria-label={label}
      aria-checked={isChecked}
      disabled={!onPress}
      onPress={() => onPress?.()}
      style={({ pressed }) => [style, pressed && styles.pressed]}
    >
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({ pressed: { opacity: metrics.ACTIVE_OPACITY } });
