import { useWindowDimensions } from 'react-native';

import { metrics } from '#/kit/theme/metrics';
import { useBottomInset } from '#/kit/theme/useBottomInset';
import { useSideInset } from '#/kit/theme/useSideInset';

const MAX_CONTENT_WIDTH = 720;

/** Page margins that keep clear of the device's insets and center the content at a readable width. */
export function usePageLayout() {
  const { width } = useWindowDimensions();
  const sideInset = useSideInset();
  const bottomInset = useBottomInset();
  const minMargin = metrics.PAGE_PADDING + sideInset;
  const paddingHorizontal = Math.max(minMargin, (width - MAX_CONTENT_WIDTH) / 2);
  return {
    paddingHorizontal,
    paddingBottom: metrics.PAGE_PADDING + bottomInset,
    contentWidth: width - 2 * paddingHorizontal,
  };
}
