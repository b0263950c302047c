import { memo } from 'react';
import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

import { useColors } from '#/kit/theme/customization';

export const ThemedSpinner = memo(function ThemedSpinner({ color, ...props }: ActivityIndicatorProps) {
  const { primary } = useColors();
  return <ActivityIndicator {...props} color={color ?? primary} />;
});
