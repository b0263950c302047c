import { i18n } from '#/core/i18n/i18n';
import { FloatingButton } from '#/kit/buttons/FloatingButton';
import { getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import type { ScreenOrientation } from '#/kit/theme/OrientationService';

export const BUTTON_SIZE = 35;
export const BUTTON_SPACER = metrics.GRIDx2;

interface FullscreenExitButtonProps {
  onFullscreenExit?: () => void;
  screenOrientation?: ScreenOrientation;
}

export function FullscreenExitButton({
  onFullscreenExit = () => {},
  screenOrientation,
}: FullscreenExitButtonProps) {
  return (
    <FloatingButton
      size={BUTTON_SIZE}
      iconName="fail"
      iconSize={12}
      accessibilityLabel={i18n.t('close')}
      top={metrics.getStatusBarHeight(screenOrientation)}
      right={metrics.isLandscape(screenOrientation) ? getHorizontalSpace() : 0}
      onPress={onFullscreenExit}
    />
  );
}
