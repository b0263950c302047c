import { use } from 'react';
import { Dimensions, useWindowDimensions } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { device } from '#/platform/device';

import { metrics } from './metrics';
import type { ScreenOrientation } from './OrientationService';

/**
 * The height to keep clear for the status bar. On Android it changes when a phone with a camera hole turns, so it
 * comes from the insets.
 */
export function useStatusBarHeight(orientation?: ScreenOrientation, safe = false): number {
  const top = use(SafeAreaInsetsContext)?.top ?? 0;
  const isSplitScreen = useWindowDimensions().height < Dimensions.get('screen').height;
  // 0 means that there is none above the lower half of a split screen. Elsewhere it is only hidden for now.
  if (device.system === 'android' && (top > 0 || isSplitScreen)) return top;
  return metrics.getStatusBarHeight(orientation, safe);
}
