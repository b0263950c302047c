/*
 * Centres an optional icon above a text in whatever space the parent has left. The caller's
 * `style` is applied after the container's own, so it can replace the `flex: 1` that makes the
 * view fill its parent.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

interface EmptyContentProps {
  iconName?: IconName;
  text?: string;
  style?: StyleProp<ViewStyle>;
  color?: string;
  /**
   * Text beyond this many lines is cut and ends in an ellipsis.
   */
  numberOfLines?: number;
}

/** An empty or error state. */
function BaseEmptyContent({
  iconName,
  text,
  style,
  color = colors.heatherGrey,
  numberOfLines = 8,
}: EmptyContentProps) {
  return (
    <View style={[styles.container, style]}>
      {iconName && <Icon name={iconName} size={30} color={color} style={styles.icon} />}
      <ThemedText
        size="m"
        align="center"
        color={color}
        numberOfLines={numberOfLines}
        ellipsizeMode="tail"
        style={styles.text}
      >
        {text}
      </ThemedText>
    </View>
  );
}

/**
 * The props are compared shallowly, so a `style` object created inline by the caller renders this
 * again each time.
 */
export const EmptyContent = memo(BaseEmptyContent);

const styles = StyleSheet.create({
  container: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    marginHorizontal: metrics.PAGE_PADDING,
  },
  icon: { marginBottom: metrics.GRIDx1 },
  text: { width: 200 },
});
