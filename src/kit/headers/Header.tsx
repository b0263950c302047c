import { type ReactNode, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { HeadingText, type HeadingType } from '#/kit/text/HeadingText';
import { getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics, getNavBarHeight } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { useIsNarrow } from '#/kit/theme/useIsNarrow';
import { useStatusBarHeight } from '#/kit/theme/useStatusBarHeight';
import { device } from '#/platform/device';

interface HeaderProps {
  title?: string;
  titleType?: HeadingType;
  headerLeft?: ReactNode;
  headerRight?: ReactNode;
  component?: ReactNode;
  withStatusBarSpace?: boolean;
  isOnline?: boolean;
}

export function Header({
  title,
  titleType = 'headerTitle',
  headerLeft,
  headerRight,
  component,
  withStatusBarSpace = true,
  isOnline = false,
}: HeaderProps) {
  const orientation = useScreenOrientation();
  const [rightWidth, setRightWidth] = useState(0);
  const titleInset = useIsNarrow() ? NARROW_TITLE_INSET : TITLE_INSET;
  const titleEnd = headerRight ? Math.max(titleInset, rightWidth + metrics.GRIDx2) : titleInset;
  const topInset = useStatusBarHeight(orientation, true);
  const statusBarHeight = withStatusBarSpace ? topInset : 0;
  const content = {
    marginTop: statusBarHeight,
    marginHorizontal: metrics.isLandscape(orientation) ? getHorizontalSpace() : 0,
  };
  return (
    <View style={[styles.bar, { height: getNavBarHeight(orientation) + statusBarHeight }]}>
      <View style={[styles.content, content]}>
        {title ? (
          <View style={[styles.slot, styles.title, { start: titleInset, end: titleEnd }]}>
            <HeadingText
              type={titleType}
              role="heading"
              aria-level={1}
              align="center"
              numberOfLines={1}
              style={styles.titleText}
            >
              {title}
            </HeadingText>
            {isOnline && <View style={styles.onlineDot} />}
          </View>
        ) : null}
        {component ? <View style={[styles.slot, styles.component]}>{component}</View> : null}
        {headerLeft ? <View style={[styles.slot, styles.start]}>{headerLeft}</View> : null}
        {headerRight ? (
          <View
            style={[styles.slot, styles.end]}
            onLayout={({ nativeEvent }) => setRightWidth(nativeEvent.layout.width)}
          >
            {headerRight}
          </View>
        ) : null}
      </View>
    </View>
  );
}

const edge: ViewStyle =
  device.system === 'android'
    ? { elevation: 4, marginBottom: 2 }
    : { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.greyChateau };

const TITLE_INSET = device.isTablet ? 120 : 80;
const NARROW_TITLE_INSET = 48;
const componentInset = device.isTablet ? 60 : 40;
const DOT_SIZE = metrics.GRIDx2 + 2;

const styles = StyleSheet.create({
  bar: { backgroundColor: '#fff', ...edge },
  content: { flex: 1 },
  slot: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  title: { justifyContent: 'center' },
  titleText: { flexShrink: 1 },
  component: { start: componentInset, end: componentInset },
  start: { start: 0 },
  end: { end: 0 },
  onlineDot: {
    width: DOT_SIZE,
    height: DOT_SIZE,
    borderRadius: DOT_SIZE / 2,
    marginStart: metrics.GRIDx1,
    backgroundColor: colors.pistachio,
  },
});
