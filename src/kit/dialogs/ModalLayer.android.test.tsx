import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render } from '@testing-library/react-native';
import { AccessibilityInfo, BackHandler, Text } from 'react-native';

import { NavigationService } from '#/core/navigation/NavigationService';

import { ModalLayer } from './ModalLayer';

jest.useFakeTimers();

const Stack = createStackNavigator();

it('handles the hardware back button while visible', () => {
  const close = jest.fn();
  const addListener = jest.spyOn(BackHandler, 'addEventListener');
  render(
    <NavigationContainer ref={NavigationService.navigationRef}>
      <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
        <Stack.Screen name="Catalog">{() => <ModalLayer isOpen onRequestClose={close} />}</Stack.Screen>
        <Stack.Screen name="Settings">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const event = { type: 'hardwareBackPress', timeStamp: 0 };
  const pressBack = () => addListener.mock.calls.some(([, listener]) => listener(event));

  act(() => expect(pressBack()).toBe(true));
  expect(close).toHaveBeenCalledTimes(1);
  act(() => NavigationService.navigate('Settings'));
  act(() => expect(pressBack()).toBe(true));
  expect(close).toHaveBeenCalledTimes(1);
});

it("moves TalkBack to the layer's title, because it can't focus the layer", () => {
  // The preset's mocks lack it.
  Object.assign(Text.prototype, { isConnected: true });
  const send = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent').mockImplementation();
  render(<ModalLayer isOpen onRequestClose={jest.fn()} aria-label="Filters" />);
  // A page or sheet that opens takes so long to become visible to TalkBack.
  jest.advanceTimersByTime(250);
  expect(send).not.toHaveBeenCalled();
  jest.runAllTimers();
  expect(send.mock.lastCall?.[0]).toHaveProperty('props.children', 'Filters');
});
