import { useWindowDimensions } from 'react-native';

import { getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

/** The width of the menu beside a tablet's talk. */
export const TABLET_MENU_WIDTH = 300;

const MAX_COLUMN_WIDTH = 760;

/** Limits the reading width on wide screens. */
export const columnStyle = { width: '100%', maxWidth: MAX_COLUMN_WIDTH, alignSelf: 'center' } as const;

/** The width that a talk screen has. */
export function useTalkWidth() {
  const { width } = useWindowDimensions();
  return device.isTablet ? width - TABLET_MENU_WIDTH : width;
}

/** The width inside a message card. */
export function useContentWidth() {
  const { width, height } = useWindowDimensions();
  const insets = width > height ? 2 * getHorizontalSpace() : 0;
  return (
    Math.min(useTalkWidth() - insets, MAX_COLUMN_WIDTH) - 2 * (metrics.GRIDx2 + metrics.CARD_PADDING + 1)
  );
}
