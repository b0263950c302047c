import type { ComponentProps } from 'react';
import { Pressable as SystemPressable } from 'react-native';

import { isRTLMode } from '#/core/i18n/locales';
import { device } from '#/platform/device';

/**
 * In right-to-left rows that scroll sideways, iPhones report the wrong position of a control. Without this, React
 * Native takes the first movement of a finger for leaving it, and cancels the press.
 */
export const getPressRetention = () =>
  device.system === 'ios' && isRTLMode() ? { left: 1e5, right: 1e5 } : undefined;

export const Pressable = (props: ComponentProps<typeof SystemPressable>) => (
  <SystemPressable pressRetentionOffset={getPressRetention()} {...props} />
);
