import { useWindowDimensions } from 'react-native';

import { getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { useBottomInset } from '#/kit/theme/useBottomInset';

const MAX_CONTENT_WIDTH = 720;

/** Page margins that keep clear of the device's insets and center the content at a readable width. */
export function usePageLayout() {
  const { width } = useWindowDimensions();
  const isLandscape = metrics.isLandscape(useScreenOrientation());
  const bottomInset = useBottomInset();
  const minMargin = metrics.PAGE_PADDING + (isLandscape ? getHorizontalSpace() : 0);
  const paddingHorizontal = Math.max(minMargin, (width - MAX_CONTENT_WIDTH) / 2);
  return {
    paddingHorizontal,
    paddingBottom: metrics.PAGE_PADDING + bottomInset,
    contentWidth: width - 2 * paddingHorizontal,
  };
}
