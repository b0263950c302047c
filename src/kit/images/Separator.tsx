import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';

interface SeparatorProps {
  color?: string;
  height?: number;
  style?: StyleProp<ViewStyle>;
}

export const Separator = memo(function Separator({
  color = colors.heatherGrey,
  height = StyleSheet.hairlineWidth,
  style,
}: SeparatorProps) {
  return <View style={[{ borderBottomWidth: height, borderBottomColor: color }, style]} />;
});
