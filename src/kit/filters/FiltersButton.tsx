import { Keyboard, StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { IconButton } from '#/kit/buttons/IconButton';
import { metrics } from '#/kit/theme/metrics';

interface FiltersButtonProps {
  disabled?: boolean;
  onPress: () => void;
}

/** The header button that toggles a filters dialog. */
export function FiltersButton({ disabled, onPress }: FiltersButtonProps) {
  return (
    <IconButton
      name="sliders"
      size={18}
      color={colors.baliHaiGrey}
      accessibilityLabel={i18n.t('filters')}
      disabled={disabled}
      onPress={() => {
        Keyboard.dismiss();
        onPress();
      }}
      style={styles.button}
    />
  );
}

const styles = StyleSheet.create({
  button: { marginEnd: metrics.GRIDx3 },
});
