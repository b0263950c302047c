import { act, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, Dimensions, StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { device } from '#/platform/device';
import { direction } from '#/platform/direction';

import { UncoveredArea } from './UncoveredArea';

const screenMetrics = {
  frame: { x: 0, y: 0, width: 800, height: 400 },
  insets: { top: 24, left: 30, right: 48, bottom: 16 },
};

it.each([false, true])("avoids Android's system bars and keyboard (right to left: %s)", isRTL => {
  jest.spyOn(direction, 'isRTL').mockReturnValue(isRTL);
  render(
    <SafeAreaProvider initialMetrics={screenMetrics}>
      <UncoveredArea>
        <View />
      </UncoveredArea>
    </SafeAreaProvider>,
  );
  const expectRoom = (paddingBottom: number) => {
    const [paddingStart, paddingEnd] = isRTL ? [48, 30] : [30, 48];
    const room = device.system === 'android' ? [{ paddingBottom, paddingStart, paddingEnd }] : [];
    const styles = screen.UNSAFE_getAllByType(View).map(({ props }) => StyleSheet.flatten(props.style));
    expect(styles.filter(style => style?.paddingBottom)).toMatchObject(room);
  };
  const { height } = Dimensions.get('window');
  const move = (event: string, screenY: number) =>
    act(() => DeviceEventEmitter.emit(event, { endCoordinates: { screenY } }));

  expectRoom(16);
  move('keyboardDidShow', height - 300);
  expectRoom(300);
  move('keyboardDidHide', height);
  expectRoom(16);
});
