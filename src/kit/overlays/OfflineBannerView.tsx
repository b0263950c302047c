import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { ThemedText } from '#/kit/text/ThemedText';
import { getBottomSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';
import { network } from '#/platform/network';

interface OfflineBannerViewProps {
  isConnected: boolean;
  handleConnectionState: (connected: boolean) => void;
}

const TEXT_HEIGHT = device.isTablet ? metrics.GRIDx5 : metrics.GRIDx6;

export const getOfflineBannerHeight = () => TEXT_HEIGHT + getBottomSpace();

/** Shows a banner while offline. Also the app's only subscription to the network, which feeds the store. */
export function OfflineBannerView({ isConnected, handleConnectionState }: OfflineBannerViewProps) {
  useEffect(() => network.subscribe(handleConnectionState), [handleConnectionState]);

  if (isConnected) return null;
  return (
    <View
      style={[styles.banner, { height: getOfflineBannerHeight(), paddingBottom: getBottomSpace() }]}
      role="status"
    >
      <ThemedText color={colors.white} weight="medium" size="s" useDefaultLineHeight>
        {i18n.t('no_connection')}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    backgroundColor: colors.baliHaiGrey,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
