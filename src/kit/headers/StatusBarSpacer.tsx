import { View } from 'react-native';

import { metrics } from '#/kit/theme/metrics';
import type { ScreenOrientation } from '#/kit/theme/OrientationService';

interface StatusBarSpacerProps {
  color?: string;
  screenOrientation?: ScreenOrientation;
  /** Keeps clear of a notch as well. */
  safeSpace?: boolean;
}

/** Takes the room of the status bar on a screen that draws its own top. */
export function StatusBarSpacer({ color, screenOrientation, safeSpace = false }: StatusBarSpacerProps) {
  const height = metrics.getStatusBarHeight(screenOrientation, safeSpace);
  return <View style={{ height, backgroundColor: color }} />;
}
