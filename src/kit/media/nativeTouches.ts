import type { ViewProps } from 'react-native';

import { device } from '#/platform/device';

/**
 * For the frame of a player with native controls. On Android, a pressable around the frame would otherwise take over
 * each touch as soon as the finger moves.
 */
export const nativeTouches: Pick<ViewProps, 'onStartShouldSetResponder'> =
  device.system === 'android'
    ? {
        onStartShouldSetResponder: event => {
          event.stopPropagation();
          return false;
        },
      }
    : {};
