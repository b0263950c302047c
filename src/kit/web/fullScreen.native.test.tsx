import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { configureStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';

import { navigationRef } from '#/core/navigation/NavigationService';
import type { RootParams } from '#/core/navigation/routes';
import { authenticationReducer } from '#/core/session/authenticationReducer';
import { connectionReducer } from '#/core/store/connection';
import { customizationReducer } from '#/kit/theme/customization';
import { device } from '#/platform/device';

import { FullScreenVideo } from './FullScreenVideo';
import { IframeRenderer } from './IframeRenderer';

const mockPage = jest.fn(() => <Text>page</Text>);

jest.mock('#/platform/webView', () => ({ WebView: () => mockPage() }));

jest.useFakeTimers();

const Stack = createStackNavigator<RootParams>();
const store = configureStore({
  reducer: {
    customization: customizationReducer,
    authentication: authenticationReducer,
    connection: connectionReducer,
  },
});
const passProps = { staticContentMaxWidth: 300, tagsStyles: {}, classesStyles: {} };
const Frame = () => <IframeRenderer htmlAttribs={{ src: 'https://a.example/embed' }} passProps={passProps} />;

const press = (name: string) =>
  act(async () => {
    fireEvent.press(screen.getByRole('button', { name }));
    await jest.runAllTimersAsync();
  });
const countPages = () => screen.queryAllByText('page', { includeHiddenElements: true }).length;

it('a frame enters and leaves full screen, except on iOS, where the page does it', async () => {
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigationRef}>
        <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
          <Stack.Screen name="Main" component={Frame} />
          <Stack.Screen name="FullScreenVideo" component={FullScreenVideo} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  expect(countPages()).toBe(1);
  if (device.system === 'ios') {
    expect(screen.queryByRole('button')).toBeNull();
    return;
  }

  await press('See more');
  expect(navigationRef.getCurrentRoute()?.name).toBe('FullScreenVideo');
  expect(countPages()).toBe(1);

  await press('Close');
  expect(navigationRef.getCurrentRoute()?.name).toBe('Main');
  expect(countPages()).toBe(1);
});
