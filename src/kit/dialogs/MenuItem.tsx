import type { ReactNode } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';

import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

export const MENU_ITEM_HEIGHT = 50;

interface MenuItemProps {
  title?: string;
  iconName?: IconName;
  /** Rendered before the icon and title. */
  content?: ReactNode;
  height?: DimensionValue;
  paddingHorizontal?: number;
  onPress?: () => void;
}

export function MenuItem({
  title,
  iconName,
  content,
  height = MENU_ITEM_HEIGHT,
  paddingHorizontal = 0,
  onPress,
}: MenuItemProps) {
  const isLandscape = metrics.isLandscape(useScreenOrientation());
  const rowStyle = [
    styles.row,
    { height, paddingHorizontal: isLandscape ? 2 * paddingHorizontal : paddingHorizontal },
  ];
  const row = (
    <>
      {content}
      {iconName && (
        <View style={styles.icon}>
          <Icon name={iconName} size={ICON_SIZE} />
        </View>
      )}
      {title ? (
        <ThemedText numberOfLines={1} useDefaultLineHeight style={styles.title}>
          {title}
        </ThemedText>
      ) : null}
    </>
  );
  if (!onPress) return <View style={rowStyle}>{row}</View>;
  return (
    <Touchable useGestureHandler hitSlop={0} onPress={onPress} style={rowStyle}>
      {row}
    </Touchable>
  );
}

const ICON_SIZE = 18;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  icon: { width: ICON_SIZE, marginEnd: metrics.GRIDx3 },
  title: { flex: 1 },
});
