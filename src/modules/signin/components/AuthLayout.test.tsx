import { act, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, Dimensions, ScrollView, StyleSheet, Text } from 'react-native';
import { Provider } from 'react-redux';

import { startStore } from '../../../../tests/unit/runningStore';

import { AuthLayout } from './AuthLayout';

it('moves up while the keyboard is open', () => {
  render(
    <Provider store={startStore().store}>
      <AuthLayout>
        <Text>Form</Text>
      </AuthLayout>
    </Provider>,
  );
  const getTop = () =>
    StyleSheet.flatten(screen.UNSAFE_getByType(ScrollView).props.contentContainerStyle).paddingTop;
  const { height } = Dimensions.get('window');
  const move = (event: string, screenY: number) =>
    act(() => DeviceEventEmitter.emit(event, { endCoordinates: { screenY } }));

  const topBefore = getTop();
  move('keyboardWillShow', height - 300);
  expect(getTop()).toBe(topBefore - 150);
  move('keyboardWillHide', height);
  expect(getTop()).toBe(topBefore);
});
