import { View } from 'react-native';

import type { ScreenOrientation } from '#/kit/theme/OrientationService';
import { useStatusBarHeight } from '#/kit/theme/useStatusBarHeight';

interface StatusBarSpacerProps {
  color?: string;
  screenOrientation?: ScreenOrientation;
  /** Also clears the notch. */
  safeSpace?: boolean;
}

/** Reserves the status bar's height on a screen without the stack header. */
export function StatusBarSpacer({ color, screenOrientation, safeSpace = false }: StatusBarSpacerProps) {
  const height = useStatusBarHeight(screenOrientation, safeSpace);
  return <View style={{ height, backgroundColor: color }} />;
}
