import { I18nManager } from 'react-native';

import type { Direction } from './types';

export const direction: Direction = {
  isRTL: () => I18nManager.isRTL,
  set(rtl) {
    I18nManager.allowRTL(rtl);
    I18nManager.forceRTL(rtl);
  },
};
