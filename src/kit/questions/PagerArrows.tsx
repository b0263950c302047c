import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { Touchable } from '#/kit/buttons/Touchable';
import { commonStyles } from '#/kit/theme/commonStyles';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

interface PagerArrowsProps extends PropsWithChildren {
  index: number;
  count: number;
  onMove: (index: number) => void;
}

/** In the browser, where there may be no touch screen, puts previous and next buttons around its children. */
export function PagerArrows({ index, count, onMove, children }: PagerArrowsProps) {
  if (device.system !== 'web') return children;

  const renderArrow = (label: 'previous' | 'next', target: number) => {
    const isDisabled = target < 0 || target >= count;
    const pointsRight = (label === 'next') !== isRTLMode();
    return (
      <Touchable
        accessibilityLabel={i18n.t(label)}
        disabled={isDisabled}
        onPress={() => onMove(target)}
        style={styles.arrow}
      >
        <Icon
          name="arrow_back"
          size={16}
          color={isDisabled ? colors.heatherGrey : colors.text}
          style={pointsRight && commonStyles.mirrored}
        />
      </Touchable>
    );
  };
  return (
    <View style={styles.row}>
      {renderArrow('previous', index - 1)}
      <View style={styles.middle}>{children}</View>
      {renderArrow('next', index + 1)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: metrics.GRIDx1 },
  middle: { flex: 1 },
  arrow: { alignItems: 'center', justifyContent: 'center', width: 44, height: 44, borderRadius: 22 },
});
