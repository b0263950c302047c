import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import colors from '#/core/colors';
import i18n from '#/core/i18n/i18n';
import { CrashReporter } from '#/core/services/CrashReporter';
import { isConnectedSelector, storeConnectionState } from '#/core/store/connection';
import { useAppSelector, useAppStore } from '#/core/store/hooks';
import { goOffline, goOnline } from '#/core/store/offlineQueue';
import { ThemedText } from '#/kit/text/ThemedText';
import { getBottomSpace } from '#/kit/theme/deviceSpaces';
import metrics from '#/kit/theme/metrics';
import { device } from '#/platform/device';
import { network } from '#/platform/network';

/** For screens that leave room for the banner. */
export const TEXT_HEIGHT = getBottomSpace() + (device.isTablet ? metrics.GRIDx5 : metrics.GRIDx6);

/** Follows the device's connection for the whole application, and says so while there is none. */
const OfflineBanner = () => {
  const store = useAppStore();
  const isConnected = useAppSelector(isConnectedSelector);

  useEffect(
    () =>
      network.subscribe(connected => {
        if (connected === isConnectedSelector(store.getState())) return;
        store.dispatch(storeConnectionState(connected));
        store.dispatch(connected ? goOnline() : goOffline());
        CrashReporter.captureConnectionBreadcrumb(connected);
      }),
    [store],
  );

  if (isConnected) return null;
  return (
    <View style={styles.banner} role="status">
      <ThemedText color={colors.white} weight="medium" size="s" useDefaultLineHeight>
        {i18n.t('no_connection')}
      </ThemedText>
    </View>
  );
};

export default OfflineBanner;

const styles = StyleSheet.create({
  banner: {
    height: TEXT_HEIGHT,
    paddingBottom: getBottomSpace(),
    backgroundColor: colors.baliHaiGrey,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
