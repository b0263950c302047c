import { device } from '#/platform/device';

const HOME_INDICATOR_SPACE = 34;
const IPAD_PRO_STATUS_BAR_HEIGHT = 24;

const isIpadPro = device.system === 'ios' && device.model.startsWith('iPad8,');

export const isIphoneX = () => device.hasNotch;

export function getBottomSpace(): number {
  return isIpadPro || isIphoneX() ? HOME_INDICATOR_SPACE : 0;
}

export function getHorizontalSpace(): number {
  return isIphoneX() ? HOME_INDICATOR_SPACE : 0;
}

export function getDefaultStatusBarHeight(safe = false): number {
  return isIpadPro ? IPAD_PRO_STATUS_BAR_HEIGHT : device.statusBarHeight(safe);
}
