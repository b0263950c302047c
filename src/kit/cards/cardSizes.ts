import { device } from '#/platform/device';

export const LIST_ICON_SIZE = device.isTablet ? 26 : 16;
