import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { LinkButton } from '#/kit/buttons/LinkButton';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

interface RowProps {
  title: string;
  /** Shows a spinner in place of the control. */
  isBusy?: boolean;
}

const RowTitle = ({ title }: RowProps) => (
  <ThemedText useDefaultLineHeight style={styles.title}>
    {title}
  </ThemedText>
);

export const SettingsRow = ({ title, isBusy = false, children }: PropsWithChildren<RowProps>) => (
  <View role="group" aria-label={title} style={styles.row}>
    <RowTitle title={title} />
    {isBusy ? <ThemedSpinner size="small" /> : children}
  </View>
);

interface ActionRowProps extends RowProps {
  action: string;
  color?: string;
  onPress: () => void;
}

export const ActionRow = ({ action, color, onPress, ...row }: ActionRowProps) => (
  <SettingsRow {...row}>
    <LinkButton title={action} color={color} onPress={onPress} />
  </SettingsRow>
);

export const PageRow = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <Touchable accessibilityLabel={title} hitSlop={0} onPress={onPress} style={styles.row}>
    <RowTitle title={title} />
    <Icon
      name={isRTLMode() ? 'arrow-left' : 'arrow-right'}
      size={metrics.GRIDx4}
      color={colors.baliHaiGrey}
    />
  </Touchable>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx2,
    minHeight: metrics.INPUT_HEIGHT + metrics.GRIDx3,
    paddingVertical: metrics.GRIDx1,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
  },
  title: { flex: 1 },
});
