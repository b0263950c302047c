import { OrientationService, type ScreenOrientation } from '#/kit/theme/OrientationService';
import { device } from '#/platform/device';

import { show } from '../../../tests/unit/show';

import { Header } from './Header';

const STATUS_BAR = 20;

const heights = {
  ios: { portrait: [44, 44 + STATUS_BAR], landscape: [32, 32] },
  android: { portrait: [56, 56 + STATUS_BAR], landscape: [48, 48 + STATUS_BAR] },
}[device.system === 'ios' ? 'ios' : 'android'];

it.each<ScreenOrientation>(['portrait', 'landscape'])(
  'matches the native header height in %s',
  orientation => {
    jest.spyOn(device, 'statusBarHeight').mockReturnValue(STATUS_BAR);
    jest.spyOn(OrientationService, 'getScreenOrientation').mockReturnValue(orientation);
    [false, true].forEach((withStatusBarSpace, place) => {
      const header = <Header title="Ana" withStatusBarSpace={withStatusBarSpace} />;
      const { root } = show(header);
      expect(root).toHaveStyle({ height: heights[orientation][place] });
    });
  },
);
