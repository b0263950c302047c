import { device } from '#/platform/device';

const phoneScales = {
  s: { fontSize: 12, lineHeight: 14.3 },
  default: { fontSize: 14, lineHeight: 15.4 },
  m: { fontSize: 16, lineHeight: 17.6 },
  l: { fontSize: 18, lineHeight: 19.8 },
  xl: { fontSize: 24, lineHeight: 26.4 },
  xxl: { fontSize: 30, lineHeight: 33 },
};

const tabletScales: typeof phoneScales = {
  s: { fontSize: 14, lineHeight: 16.5 },
  default: { fontSize: 16, lineHeight: 17.6 },
  m: { fontSize: 18, lineHeight: 19.8 },
  l: { fontSize: 20, lineHeight: 22 },
  xl: { fontSize: 26, lineHeight: 28.6 },
  xxl: { fontSize: 32, lineHeight: 35.2 },
};

export const fontsScales = device.isTablet ? tabletScales : phoneScales;
