import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import type { TrainingEndEntry } from '#/modules/learning';
import { device } from '#/platform/device';

export const IMAGE_SIZE = device.isTablet ? 90 : 60;
const ICON_SIZE = device.isTablet ? 37.5 : 25;

export function TrainingEndItem({
  image,
  title,
  subtitle,
  infos = [],
  isCurrent,
  isUnderline,
}: TrainingEndEntry) {
  return (
    <View style={[styles.row, isCurrent && styles.current, isUnderline && styles.underlined]}>
      <ImageWithPlaceholder
        source={image}
        width={IMAGE_SIZE}
        height={IMAGE_SIZE}
        borderRadius={metrics.BORDER_RADIUS}
        placeholderIconName="school"
        placeholderIconSize={ICON_SIZE}
      />
      <View style={styles.texts}>
        <ThemedText weight="bold" numberOfLines={1}>
          {title}
        </ThemedText>
        {subtitle ? (
          <ThemedText size="s" color={colors.slateGrey}>
            {subtitle}
          </ThemedText>
        ) : null}
        {infos.length > 0 && (
          <View style={styles.infos}>
            {infos.map(({ icon, value }) => (
              <View key={icon} style={styles.info}>
                <Icon name={icon} size={12} color={colors.slateGrey} />
                <ThemedText size="s" color={colors.slateGrey} numberOfLines={1}>
                  {value}
                </ThemedText>
              </View>
            ))}
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, paddingVertical: metrics.GRIDx2 },
  current: { ...commonStyles.card, marginHorizontal: -metrics.GRIDx2, paddingHorizontal: metrics.GRIDx2 },
  underlined: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.heatherGrey },
  texts: { flex: 1, gap: metrics.GRIDx1 },
  infos: { flexDirection: 'row', gap: metrics.GRIDx3 },
  info: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: metrics.GRIDx1 },
});
