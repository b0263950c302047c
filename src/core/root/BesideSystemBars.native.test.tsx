import { render, screen } from '@testing-library/react-native';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { device } from '#/platform/device';
import { direction } from '#/platform/direction';

import { BesideSystemBars } from './BesideSystemBars';

const screenMetrics = {
  frame: { x: 0, y: 0, width: 800, height: 400 },
  insets: { top: 24, left: 30, right: 48, bottom: 16 },
};

it.each([false, true])('keeps clear of the bars of Android (right to left: %s)', isRTL => {
  jest.spyOn(direction, 'isRTL').mockReturnValue(isRTL);
  render(
    <SafeAreaProvider initialMetrics={screenMetrics}>
      <BesideSystemBars>
        <View />
      </BesideSystemBars>
    </SafeAreaProvider>,
  );
  const [paddingStart, paddingEnd] = isRTL ? [48, 30] : [30, 48];
  const room = device.system === 'android' ? [{ paddingBottom: 16, paddingStart, paddingEnd }] : [];
  const styles = screen.UNSAFE_getAllByType(View).map(({ props }) => StyleSheet.flatten(props.style));
  expect(styles.filter(style => style?.paddingBottom)).toMatchObject(room);
});
