import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useFocusTarget } from '#/kit/accessibility/useFocusTarget';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import { AuthBody } from './AuthBody';

export function SignUpConfirmation() {
  const { loginFontColor } = useColors();
  const ref = useFocusTarget();
  return (
    <AuthBody ref={ref} style={styles.column}>
      <ThemedText role="heading" aria-level={1} weight="bold" size="xl" align="center" color={loginFontColor}>
        {i18n.t('register_form.sign_up_confirm')}
      </ThemedText>
      <ThemedText size="l" align="center" color={loginFontColor} useDefaultLineHeight>
        {i18n.t('register_form.sign_up_message')}
      </ThemedText>
    </AuthBody>
  );
}

const styles = StyleSheet.create({
  column: { gap: metrics.GRIDx4 },
});
