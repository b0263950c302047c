import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { HeadingText } from '#/kit/text/HeadingText';
import { useColors } from '#/kit/theme/customization';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

export interface IconLinkContentProps {
  title: string;
  iconName: IconName;
  color?: string;
}

const ICON_SIZE = device.isTablet ? 22 : 17;

export const IconLinkContent = memo(function IconLinkContent({
  title,
  iconName,
  color,
}: IconLinkContentProps) {
  const { primary } = useColors();
  return (
    <View style={styles.row}>
      <Icon name={iconName} size={ICON_SIZE} color={color ?? primary} />
      <HeadingText type="link2" color={color ?? primary} style={styles.title}>
        {title}
      </HeadingText>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx3 },
  title: { flex: 1 },
});
