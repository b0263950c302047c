import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { Touchable } from './Touchable';

interface BackLinkProps {
  text?: string;
  onPress?: () => void;
}

/** The quiet way out under a page's main button. */
export function BackLink({ text = i18n.t('back'), onPress = NavigationService.goBack }: BackLinkProps) {
  return (
    <Touchable hitSlop={0} onPress={onPress} style={styles.link}>
      <ThemedText align="center" color={colors.ravenGrey} underline>
        {text}
      </ThemedText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  link: { alignSelf: 'center', marginTop: metrics.GRIDx1, padding: metrics.GRIDx3 },
});
