import { LinearGradient } from 'expo-linear-gradient';
import { memo, useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { appCustomization } from '#/core/config/appCustomization';
import { isRTLMode } from '#/core/i18n/locales';
import { ThemedText } from '#/kit/text/ThemedText';
import { animate } from '#/kit/theme/animate';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { useIsNarrow } from '#/kit/theme/useIsNarrow';

import { Touchable } from './Touchable';

interface SwitchMenuProps {
  items: string[];
  /** The outer width of the frame. */
  menuWidth: number;
  menuHeight?: number;
  position?: number;
  onPress: (index: number) => void;
  containerStyle?: StyleProp<ViewStyle>;
}

const BORDER_WIDTH = 1;
const SLIDE_DURATION = 300;
const LABEL_DELAY = 50;

/** Delays a value, so a label changes colour while the marker is sliding towards it. */
function useDelayed(value: number): number {
  const [delayed, setDelayed] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setDelayed(value), LABEL_DELAY);
    return () => clearTimeout(timer);
  }, [value]);
  return delayed;
}

/** Animates to an offset from the leading edge. */
function useSlide(offset: number) {
  const [translateX] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const slide = animate(translateX, { toValue: isRTLMode() ? -offset : offset, duration: SLIDE_DURATION });
    slide.start();
    return () => slide.stop();
  }, [translateX, offset]);
  return translateX;
}

export const SwitchMenu = memo(function SwitchMenu({
  items,
  menuWidth,
  menuHeight = 45,
  position = 0,
  onPress,
  containerStyle,
}: SwitchMenuProps) {
  const { primary, primaryLight } = useColors();
  const isNarrow = useIsNarrow();
  const itemWidth = (menuWidth - 2 * BORDER_WIDTH) / items.length;
  const translateX = useSlide(itemWidth * position);
  const whiteLabel = useDelayed(position);
  const borderRadius = menuHeight / 2;

  return (
    <View
      role="tablist"
      style={[styles.frame, { width: menuWidth, height: menuHeight, borderRadius }, containerStyle]}
    >
      <Animated.View style={[styles.marker, { width: itemWidth, transform: [{ translateX }] }]}>
        <LinearGradient
          colors={[primary, appCustomization.ui.useGradient ? primaryLight : primary]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={[styles.fill, { borderRadius }]}
        />
      </Animated.View>
      {items.map((item, index) => (
        <Touchable
          key={item}
          accessibilityRole="tab"
          accessibilityLabel={item}
          aria-selected={index === position}
          hitSlop={0}
          onPress={() => onPress(index)}
          style={[styles.item, isNarrow && styles.narrowItem]}
        >
          <ThemedText
            size="s"
            weight="medium"
            align="center"
            color={index === whiteLabel ? colors.white : colors.text}
            numberOfLines={2}
            style={isNarrow && styles.narrowLabel}
          >
            {item.toUpperCase()}
          </ThemedText>
        </Touchable>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  frame: {
    flexDirection: 'row',
    alignSelf: 'center',
    borderWidth: BORDER_WIDTH,
    borderColor: colors.heatherGrey,
  },
  marker: { position: 'absolute', top: 0, bottom: 0, start: 0 },
  fill: { flex: 1 },
  item: {
    flex: 1,
    justifyContent: 'center',
    paddingHorizontal: metrics.GRIDx2,
    paddingVertical: metrics.GRIDx1,
  },
  narrowItem: { paddingHorizontal: metrics.GRIDx1 },
  narrowLabel: { letterSpacing: -0.5 },
});
