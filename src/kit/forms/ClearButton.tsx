import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

interface ClearButtonProps {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

export function ClearButton({ onPress, style }: ClearButtonProps) {
  return (
    <Touchable accessibilityLabel={i18n.t('remove')} onPress={onPress} style={[styles.button, style]}>
      <Icon name="times-circle" size={16} color={colors.baliHaiGrey} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { width: metrics.GRIDx8, alignItems: 'center', justifyContent: 'center' },
});
