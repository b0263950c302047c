import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { joinNames } from '#/kit/accessibility/joinNames';
import { Touchable } from '#/kit/buttons/Touchable';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

interface ClearButtonProps {
  /** The name of the field that it clears. */
  fieldName?: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

export function ClearButton({ fieldName, onPress, style }: ClearButtonProps) {
  return (
    <Touchable
      accessibilityLabel={joinNames(i18n.t('remove'), fieldName)}
      onPress={onPress}
      style={[styles.button, style]}
    >
      <Icon name="times-circle" size={16} color={colors.baliHaiGrey} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { width: metrics.GRIDx8, alignItems: 'center', justifyContent: 'center' },
});
