import { useState } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { TabBarIndicator } from './TabBarIndicator';
import type { TabBarProps } from './TabView.types';

interface Props extends TabBarProps {
  tabStyle?: StyleProp<ViewStyle>;
}

/** A label this long would break in the middle of a word on the narrowest phones. */
const isTight = (title: string | undefined, windowWidth: number) =>
  windowWidth < 360 && /\S{12}/.test(title ?? '');

export function TabBar({ navigationState, position, onTabPress, tabStyle }: Props) {
  const { primary } = useColors();
  const { width } = useWindowDimensions();
  const [layoutWidth, setLayoutWidth] = useState(0);
  const { index, routes } = navigationState;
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
          onPress={() => onTabPress(tab)}
          style={styles.tab}
        >
          <ThemedText
            weight="medium"
            align="center"
            color={primary}
            numberOfLines={2}
            style={isTight(title, width) && styles.tight}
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
  tight: { letterSpacing: -0.5 },
  tab: { flex: 1, justifyContent: 'center', paddingHorizontal: metrics.GRIDx1 / 2 },
});
