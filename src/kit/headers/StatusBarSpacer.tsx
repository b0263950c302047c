import { View } from 'react-native';

import { metrics } from '#/kit/theme/metrics';
import type { ScreenOrientation } from '#/kit/theme/OrientationService';

interface StatusBarSpacerProps {
  color?: string;
  screenOrientation?: ScreenOrientation;
  /** Also clears the notch. */
  safeSpace?: boolean;
}

/** Reserves the status bar's height on a screen without the stack header. */
export function StatusBarSpacer({ color, screenOrientation, safeSpace = false }: StatusBarSpacerProps) {
  const height = metrics.getStatusBarHeight(screenOrientation, safeSpace);
  return <View style={{ height, backgroundColor: color }} />;
}
