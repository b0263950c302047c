import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { HTMLView } from '#/kit/html/HTMLView';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useFontStyles } from '#/kit/theme/fonts';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import type { DisplayedNotification } from '../formatters';

const IGNORED_STYLES = ['color', 'background-color'];

export const NotificationItem = memo(function NotificationItem({ item }: { item: DisplayedNotification }) {
  const { bold } = useFontStyles();
  return (
    <View style={styles.card}>
      <Icon name="notif" size={28} color={colors.baliHaiGrey} />
      <View style={styles.texts}>
        <HTMLView html={item.notificationData} ignoredStyles={IGNORED_STYLES} linkStyle={bold} />
        <ThemedText size="s" color={colors.slateGrey}>
          {item.notificationCreated}
        </ThemedText>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    ...commonStyles.column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx3,
    padding: metrics.CARD_PADDING,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
  },
  texts: { flex: 1, gap: metrics.GRIDx1 },
});
