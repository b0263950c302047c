import { configureStore } from '@reduxjs/toolkit';
import { render } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { customizationReducer } from '#/kit/theme/customization';
import { OrientationService, type ScreenOrientation } from '#/kit/theme/OrientationService';
import { device } from '#/platform/device';

import { Header } from './Header';

const store = configureStore({ reducer: { customization: customizationReducer } });
const STATUS_BAR = 20;

const heights = {
  ios: { portrait: [44, 44 + STATUS_BAR], landscape: [32, 32] },
  android: { portrait: [56, 56 + STATUS_BAR], landscape: [48, 48 + STATUS_BAR] },
}[device.system === 'ios' ? 'ios' : 'android'];

it.each<ScreenOrientation>(['portrait', 'landscape'])(
  'is as high as the bars of the system in %s',
  orientation => {
    jest.spyOn(device, 'statusBarHeight').mockReturnValue(STATUS_BAR);
    jest.spyOn(OrientationService, 'getScreenOrientation').mockReturnValue(orientation);
    [false, true].forEach((withStatusBarSpace, place) => {
      const header = <Header title="Ana" withStatusBarSpace={withStatusBarSpace} />;
      const { root } = render(<Provider store={store}>{header}</Provider>);
      expect(root).toHaveStyle({ height: heights[orientation][place] });
    });
  },
);
