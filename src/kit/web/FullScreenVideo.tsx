import { StatusBar, StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { HiddenTitle } from '#/kit/accessibility/HiddenText';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

import { FramePage } from './FramePage';
import { BUTTON_SIZE, BUTTON_SPACER, FullscreenExitButton } from './FullscreenExitButton';

interface FullScreenVideoProps {
  route?: { params?: { url?: string } };
}

const BUTTON_SPACE = 2 * BUTTON_SPACER + BUTTON_SIZE;

/** On iOS, embedded frames handle full screen themselves. */
export function FullScreenVideo({ route }: FullScreenVideoProps) {
  const orientation = useScreenOrientation();
  const url = route?.params?.url;
  if (device.system === 'ios' || !url) return null;

  const space = metrics.isLandscape(orientation)
    ? { paddingHorizontal: BUTTON_SPACE }
    : { paddingTop: BUTTON_SPACE };
  return (
    <View style={[styles.screen, space]}>
      <StatusBar hidden />
      <HiddenTitle title={i18n.t('step_types.video')} />
      <FramePage url={url} />
      <FullscreenExitButton onFullscreenExit={NavigationService.goBack} screenOrientation={orientation} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000' },
});
