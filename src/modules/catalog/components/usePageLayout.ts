import { useWindowDimensions } from 'react-native';

import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { getBottomSpace, getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

const MAX_CONTENT_WIDTH = 720;

/** Page margins that keep clear of the device's insets and center the content at a readable width. */
export function usePageLayout() {
  const { width } = useWindowDimensions();
  const isLandscape = metrics.isLandscape(useScreenOrientation());
  const isConnected = useAppSelector(isConnectedSelector);
  const minMargin = metrics.PAGE_PADDING + (isLandscape ? getHorizontalSpace() : 0);
  const paddingHorizontal = Math.max(minMargin, (width - MAX_CONTENT_WIDTH) / 2);
  return {
    paddingHorizontal,
    /** Offline, the connection banner covers the bottom inset. */
    paddingBottom: metrics.PAGE_PADDING + (isConnected ? getBottomSpace() : 0),
    contentWidth: width - 2 * paddingHorizontal,
  };
}
