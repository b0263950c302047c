import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, Dimensions, StyleSheet } from 'react-native';

import { IosKeyboardAvoidingView } from './IosKeyboardAvoidingView';
import { useKeyboard } from './useKeyboard';

it('leaves no room for a keyboard without a size, which iOS reports once it was locked while typing', async () => {
  const { height } = Dimensions.get('window');
  const { result } = renderHook(() => useKeyboard());
  render(<IosKeyboardAvoidingView testID="form" />);
  const form = screen.getByTestId('form');
  const layout = { x: 0, y: 0, width: 390, height };
  fireEvent(form, 'layout', { nativeEvent: { layout }, persist: () => {} });

  const getRoomsFor = async (screenY: number, keyboardHeight: number) => {
    const endCoordinates = { screenY, height: keyboardHeight };
    await act(async () => DeviceEventEmitter.emit('keyboardWillShow', { endCoordinates }));
    return [StyleSheet.flatten(form.props.style).paddingBottom, result.current.keyboardSpace];
  };
  expect(await getRoomsFor(height - 300, 300)).toEqual([300, 300]);
  expect(await getRoomsFor(0, 0)).toEqual([0, 0]);
  expect(await getRoomsFor(height - 340, 340)).toEqual([340, 340]);
});
