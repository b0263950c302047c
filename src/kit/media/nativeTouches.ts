import type { ViewProps } from 'react-native';

import { device } from '#/platform/device';

/**
 * For the frame of a player with its own controls. On Android, a pressable around it would take each touch from it at
 * the first movement, unless that pressable isn't asked.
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
