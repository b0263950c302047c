import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '#/kit/buttons/Touchable';
import { HeadingText } from '#/kit/text/HeadingText';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

interface CardItemRow {
  iconName: IconName;
  text: ReactNode;
}

interface CardItemProps {
  title: string;
  subtitle: string;
  data?: CardItemRow[];
  onPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
}

const ICON_SIZE = device.isTablet ? 28 : 18;

export function CardItem({ title, subtitle, data = [], onPress, containerStyle }: CardItemProps) {
  return (
    <Touchable onPress={onPress} style={[commonStyles.card, styles.card, containerStyle]}>
      <HeadingText type="title3" numberOfLines={2}>
        {title}
      </HeadingText>
      <HeadingText type="subtitle" numberOfLines={2} style={styles.subtitle}>
        {subtitle}
      </HeadingText>
      <View style={styles.rows}>
        {data.map(({ iconName, text }, position) => (
          <View key={position} style={styles.row}>
            <Icon name={iconName} size={ICON_SIZE} />
            <ThemedText useDefaultLineHeight style={styles.text}>
              {text}
            </ThemedText>
          </View>
        ))}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: metrics.PAGE_PADDING, padding: metrics.CARD_PADDING },
  subtitle: { marginTop: 0.7 * metrics.GRIDx1 },
  rows: { marginTop: metrics.GRIDx1, gap: metrics.GRIDx2 },
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2 },
  text: { flex: 1 },
});
