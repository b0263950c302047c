import type * as ReactNative from 'react-native';

import type { Device } from '#/platform/device/types';

import type { metrics as metricsType } from './metrics';

const loadMetrics = (facts: Partial<Device>) => {
  jest.resetModules();
  jest.doMock('#/platform/device', () => ({
    device: {
      system: 'ios',
      isTablet: false,
      hasNotch: false,
      model: '',
      statusBarHeight: () => 20,
      ...facts,
    },
  }));
  const { Dimensions } = jest.requireActual<typeof ReactNative>('react-native');
  jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 800, height: 400, scale: 2, fontScale: 1 });
  return jest.requireActual<{ metrics: typeof metricsType }>('./metrics').metrics;
};

afterEach(() => jest.restoreAllMocks());

it('lays tablets out on a wider grid than phones', () => {
  expect(loadMetrics({})).toMatchObject({
    GRIDx1: 5,
    GRIDx10: 50,
    ELEMENTS_SPACING: 30,
    LOGIN_INPUT_WIDTH: { width: 370, maxWidth: 320 },
  });
  expect(loadMetrics({ isTablet: true })).toMatchObject({
    GRIDx1: 7.5,
    PAGE_PADDING: 30,
    ELEMENTS_SPACING: 52.5,
    INPUT_HEIGHT: 52,
    LOGIN_INPUT_WIDTH: { width: 355, maxWidth: 480 },
  });
});

it("subtracts padding, button, notch and avatar from an image's width", () => {
  const metrics = loadMetrics({});
  expect(metrics.getMediaMaxWidth('landscape')).toBe(760);
  expect(metrics.getMediaMaxWidth('landscape', true)).toBe(674);
  expect(metrics.getMediaMaxWidth('landscape', true, false)).toBe(740);
  expect(metrics.getMediaMaxWidth('portrait', true)).toBe(740);
  expect(metrics.getMediaMaxWidthForComment('portrait')).toBe(760 - 30 - 15 - 20);
  expect(metrics.getMediaMaxWidthForComment('portrait', false, true)).toBe(760 - 30 - 15 - 20 - 45);
  expect(loadMetrics({ hasNotch: true }).getMediaMaxWidth('landscape')).toBe(760 - 68);
});

it("returns each system's bar heights", () => {
  const ios = loadMetrics({});
  expect([ios.getNavBarHeight(), ios.getNavBarHeight('landscape')]).toEqual([44, 32]);
  expect([ios.getStatusBarHeight('portrait'), ios.getStatusBarHeight('landscape')]).toEqual([20, 0]);

  const android = loadMetrics({ system: 'android', statusBarHeight: () => 24 });
  expect([android.getNavBarHeight(), android.getNavBarHeight('landscape')]).toEqual([56, 48]);
  expect([android.getStatusBarHeight('portrait'), android.getStatusBarHeight('landscape')]).toEqual([24, 24]);

  const ipadPro = loadMetrics({ isTablet: true, model: 'iPad8,3' });
  expect([ipadPro.getStatusBarHeight('portrait'), ipadPro.getStatusBarHeight('landscape')]).toEqual([24, 24]);
});
