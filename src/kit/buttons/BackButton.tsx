import { memo } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { NavigationService } from '#/core/navigation/NavigationService';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';

import { createTapGuard } from './createTapGuard';
import { IconButton } from './IconButton';

interface BackButtonProps {
  color?: string;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

// Shared, because the second tap hits the button of the page below.
const onFirstTap = createTapGuard();

export const BackButton = memo(function BackButton({
  color = colors.baliHaiGrey,
  onPress = NavigationService.goBack,
  style,
}: BackButtonProps) {
  return (
    <IconButton
      name="arrow_back"
      size={18}
      color={color}
      accessibilityLabel={i18n.t('back')}
      onPress={() => onFirstTap(onPress)}
      style={[styles.button, isRTLMode() && commonStyles.mirrored, style]}
    />
  );
});

const styles = StyleSheet.create({
  button: { marginStart: metrics.GRIDx2 },
});
