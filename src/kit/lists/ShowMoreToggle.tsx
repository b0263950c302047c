import { memo } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

interface ShowMoreToggleProps {
  display: boolean;
  /** Whether only the first entries show. */
  collapsed: boolean;
  onPress: () => void;
  showMoreText?: string;
  showLessText?: string;
  containerStyle?: StyleProp<ViewStyle>;
}

export const ShowMoreToggle = memo(function ShowMoreToggle({
  display,
  collapsed,
  onPress,
  showMoreText = i18n.t('see_more'),
  showLessText = i18n.t('show_less'),
  containerStyle,
}: ShowMoreToggleProps) {
  const { primary } = useColors();
  if (!display) return null;
  return (
    <Touchable aria-expanded={!collapsed} onPress={onPress} style={[styles.row, containerStyle]}>
      <ThemedText weight="bold" align="center" color={primary} style={styles.text}>
        {collapsed ? showMoreText : showLessText}
      </ThemedText>
      <Icon name={collapsed ? 'arrow-down' : 'arrow-up'} color={primary} />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  text: { marginEnd: metrics.GRIDx1 },
});
