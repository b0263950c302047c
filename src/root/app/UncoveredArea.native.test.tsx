import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { IosKeyboardAvoidingView } from '#/kit/forms/IosKeyboardAvoidingView';
import { device } from '#/platform/device';
import { direction } from '#/platform/direction';

import { UncoveredArea } from './UncoveredArea';

const screenMetrics = {
  frame: { x: 0, y: 0, width: 800, height: 400 },
  insets: { top: 24, left: 30, right: 48, bottom: 16 },
};

it.each([false, true])("avoids Android's system bars and keyboard (right to left: %s)", async isRTL => {
  jest.spyOn(direction, 'isRTL').mockReturnValue(isRTL);
  render(
    <SafeAreaProvider initialMetrics={screenMetrics}>
      <UncoveredArea>
        <IosKeyboardAvoidingView testID="form" />
      </UncoveredArea>
    </SafeAreaProvider>,
  );
  const layout = { x: 0, y: 0, width: 800, height: 384 };
  fireEvent(screen.getByTestId('form'), 'layout', { nativeEvent: { layout }, persist: () => {} });
  const expectRoom = (paddingBottom: number) => {
    const [paddingStart, paddingEnd] = isRTL ? [48, 30] : [30, 48];
    const room = device.system === 'android' ? [{ paddingBottom, paddingStart, paddingEnd }] : [];
    const styles = screen.UNSAFE_getAllByType(View).map(({ props }) => StyleSheet.flatten(props.style));
    expect(styles.filter(style => style?.paddingBottom)).toMatchObject(room);
  };
  // As Android reports them: on the screen, and above the navigation bar.
  const move = (event: string, screenY: number, height: number) =>
    act(async () => DeviceEventEmitter.emit(event, { endCoordinates: { screenY, height } }));

  expectRoom(16);
  await move('keyboardDidShow', 184, 200);
  expectRoom(216);
  await move('keyboardDidHide', 400, 0);
  expectRoom(16);

  const inLowerHalf = 584;
  await move('keyboardDidShow', inLowerHalf, 200);
  expectRoom(216);
  const floatingHeight = -16;
  await move('keyboardDidShow', 400, floatingHeight);
  expectRoom(16);
});
