import { StyleSheet, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { device } from '#/platform/device';

import { metrics } from './metrics';

const SHADOW_COLOR = 'rgba(43,43,86,0.10)';

// Android's elevation shades all sides, so two borders imitate a directional shadow.
const CARD_EDGE: ViewStyle =
  device.system === 'android'
    ? {
        borderBottomWidth: 1,
        borderBottomColor: SHADOW_COLOR,
        borderRightWidth: 1,
        borderRightColor: SHADOW_COLOR,
      }
    : {
        shadowOffset: { width: -2, height: 2 },
        shadowColor: SHADOW_COLOR,
        shadowOpacity: 1,
        // Browsers render the same radius half as wide.
        shadowRadius: device.system === 'web' ? 6 : 3,
      };

export const commonStyles = StyleSheet.create({
  card: { backgroundColor: colors.white, borderRadius: metrics.BORDER_RADIUS, ...CARD_EDGE },
  /** A row of a single-column list: full width, but centred and readable on a wide screen. */
  column: { alignSelf: 'center', width: '100%', maxWidth: 760 },
  greyScreen: { flex: 1, backgroundColor: colors.polarGrey },
  headerRight: { marginEnd: metrics.GRIDx2 },
  /** For translated text that may start with a name or a number, which would otherwise set its direction. */
  interfaceDirection: { writingDirection: isRTLMode() ? 'rtl' : 'ltr' },
  mirrored: { transform: [{ scaleX: -1 }] },
  /** Undoes `flex: 1`. Devices ignore `flexBasis: 'auto'` beside it, so `flex` has to be reset too. */
  ownSize: { flex: 0, flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
});
