import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { useIsNarrow } from '#/kit/theme/useIsNarrow';
import { device } from '#/platform/device';

import { TabBarIndicator } from './TabBarIndicator';
import type { TabBarProps } from './TabView.types';

interface Props extends TabBarProps {
  tabStyle?: StyleProp<ViewStyle>;
}

/** A label or word this long fills a third of the narrowest phones. */
const LONG_LABEL = /.{12}|[\p{Lu}\p{Ll}]{10}/u;

export function TabBar({ navigationState, position, onTabPress, tabStyle }: Props) {
  const { primary } = useColors();
  const [layoutWidth, setLayoutWidth] = useState(0);
  const { index, routes } = navigationState;
  const isTight =
    useIsNarrow() && routes.length > 2 && routes.some(({ title }) => LONG_LABEL.test(title ?? ''));
  const tabWidth = layoutWidth / routes.length;

  return (
    <View
      role="tablist"
      onLayout={({ nativeEvent }) => setLayoutWidth(nativeEvent.layout.width)}
      style={[styles.bar, tabStyle]}
    >
      {routes.map(({ key, title }, tab) => (
        <Touchable
          key={key}
          accessibilityRole="tab"
          aria-selected={tab === index}
          hitSlop={0}
          onPress={() => onTabPress(tab)}
          style={styles.tab}
        >
          <ThemedText
            weight="medium"
            align="center"
            color={primary}
            numberOfLines={2}
            size={isTight ? 's' : 'default'}
          >
            {title}
          </ThemedText>
        </Touchable>
      ))}
      <TabBarIndicator
        navigationState={navigationState}
        layoutWidth={layoutWidth}
        width={tabWidth}
        getTabWidth={() => tabWidth}
        position={position}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    height: device.isTablet ? 56 : 48,
    backgroundColor: colors.white,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.catskillWhite,
  },
  tab: { flex: 1, justifyContent: 'center', paddingHorizontal: metrics.GRIDx1 / 2 },
});
