import { LinearGradient } from 'expo-linear-gradient';
import { View, type ViewProps } from 'react-native';

import { useColors } from './customization';

const LEFT = { x: 0, y: 0 };
const RIGHT = { x: 1, y: 0 };

/** A surface in the tenant's colour: a horizontal gradient, or flat if the tenant disables it. */
export function ThemedSurface({ style, ...props }: ViewProps) {
  const { primary, primaryLight, useGradient } = useColors();
  return useGradient ? (
    <LinearGradient {...props} colors={[primary, primaryLight]} start={LEFT} end={RIGHT} style={style} />
  ) : (
    <View {...props} style={[{ backgroundColor: primary }, style]} />
  );
}
