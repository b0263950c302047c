import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { createTapGuard } from '#/kit/buttons/createTapGuard';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { getBottomSpace } from '#/kit/theme/deviceSpaces';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

/** For screens that position content above the bar. */
export const BAR_HEIGHT = device.isTablet ? 56 : 48;

interface StepNavigationBarProps {
  onPreviousPress?: () => void;
  previousDisabled?: boolean;
  onNextPress?: () => void;
  nextDisabled?: boolean;
  previousLabel?: string;
  nextLabel?: string;
  /** When offline, leaves room for the offline banner. */
  isConnected?: boolean;
}

const ICON_SIZE = 12;

export const StepNavigationBar = memo(function StepNavigationBar({
  onPreviousPress,
  previousDisabled = false,
  onNextPress,
  nextDisabled = false,
  previousLabel,
  nextLabel,
  isConnected = false,
}: StepNavigationBarProps) {
  // The bar can appear under a double tap on the previous step's bar, or on whatever else opened the screen.
  const [onFirstTap] = useState(() => createTapGuard(performance.now()));
  const bottomSpace = isConnected ? getBottomSpace() : 0;
  return (
    <View style={[styles.bar, { height: BAR_HEIGHT + bottomSpace, paddingBottom: bottomSpace }]}>
      <Touchable
        hitSlop={0}
        disabled={previousDisabled}
        onPress={() => onFirstTap(() => onPreviousPress?.())}
        style={[styles.button, previousDisabled && styles.disabled]}
      >
        <Icon name={isRTLMode() ? 'arrow-right' : 'arrow-left'} size={ICON_SIZE} />
        <ThemedText size="s" align="center">
          {previousLabel || i18n.t('previous')}
        </ThemedText>
      </Touchable>
      <Touchable
        hitSlop={0}
        disabled={nextDisabled}
        onPress={() => onFirstTap(() => onNextPress?.())}
        style={[styles.button, nextDisabled && styles.disabled]}
      >
        <ThemedText size="s" align="center">
          {nextLabel || i18n.t('next')}
        </ThemedText>
        <Icon name={isRTLMode() ? 'arrow-left' : 'arrow-right'} size={ICON_SIZE} />
      </Touchable>
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.heatherGrey,
    backgroundColor: colors.white,
  },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx1,
  },
  disabled: { opacity: 0.3 },
});
