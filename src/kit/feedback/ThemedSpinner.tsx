/*
 * A spinner in the theme's primary colour unless given another. A caller's props follow the
 * translated label and can replace it.
 */
import { memo } from 'react';
import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useColors } from '#/kit/theme/customization';

export const ThemedSpinner = memo(function ThemedSpinner({ color, ...props }: ActivityIndicatorProps) {
  const { primary } = useColors();
  return <ActivityIndicator accessibilityLabel={i18n.t('loading')} {...props} color={color ?? primary} />;
});
