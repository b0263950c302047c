import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { BackHandler, Keyboard } from 'react-native';
import { Provider } from 'react-redux';

import { setCurrentScreen } from '#/core/session/authActions';
import { AUTH_SCREENS } from '#/core/session/constants';
import { storeCustomizations } from '#/kit/theme/customization';
import { loginSagas } from '#/root/sagas';

import { startStore } from '../../../../tests/unit/runningStore';

import { LoginScreen } from './LoginScreen';

const open = async () => {
  const { store } = startStore(loginSagas);
  store.dispatch(setCurrentScreen(AUTH_SCREENS.CLASSIC_AUTH_STATE));
  render(
    <Provider store={store}>
      <NavigationContainer>
        <LoginScreen />
      </NavigationContainer>
    </Provider>,
  );
  await act(async () => {});
  return store;
};

it('goes back one step per hardware back press, and exits the app from the first', async () => {
  const listeners = new Set<Parameters<typeof BackHandler.addEventListener>[1]>();
  const event = { type: 'hardwareBackPress', timeStamp: 0 };
  jest.spyOn(BackHandler, 'addEventListener').mockImplementation((_event, listener) => {
    listeners.add(listener);
    return { remove: () => listeners.delete(listener) };
  });
  const pressBack = () => [...listeners].some(listener => listener(event));

  const store = await open();
  expect(screen.getByText('What is your platform URL?')).toBeTruthy();
  expect(pressBack()).toBe(false);

  act(() => void store.dispatch(setCurrentScreen(AUTH_SCREENS.CONFIRM_EMAIL_STATE)));
  expect(screen.getByText('You just signed up!')).toBeTruthy();
  act(() => expect(pressBack()).toBe(true));
  expect(screen.getByPlaceholderText('Password')).toBeTruthy();
});

it('closes the keyboard, which would cover the help', async () => {
  const closeKeyboard = jest.spyOn(Keyboard, 'dismiss');
  const store = await open();
  act(() => void store.dispatch(setCurrentScreen(AUTH_SCREENS.CLASSIC_AUTH_STATE)));
  act(() => void store.dispatch(storeCustomizations({ helpPopupMessage: 'Call us' })));
  fireEvent.press(screen.getByText('Need help?'));
  expect(closeKeyboard).toHaveBeenCalled();
});
