import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, ScrollView } from 'react-native';
import { Provider } from 'react-redux';

import { startStore } from '../../../../tests/unit/runningStore';
import { RegistrationFields } from './RegistrationFields';
import { useRegistrationForm } from './useRegistrationForm';

const Form = () => <RegistrationFields form={useRegistrationForm()} />;

beforeEach(() => {
  render(
    <Provider store={startStore().store}>
      <Form />
    </Provider>,
  );
});

it('scrolls to a dropdown with no selection', () => {
  const typed = {
    'Email address *': 'ola.berg@tindral.example',
    'Password *': 'Spring2027',
    'Confirm password *': 'Spring2027',
    'First name *': 'Ola',
    'Last name *': 'Berg',
  };
  for (const [label, text] of Object.entries(typed)) {
    fireEvent.changeText(screen.getByLabelText(label), text);
  }
  const label = screen.getByText('LANGUAGE *', { includeHiddenElements: true });
  fireEvent(label, 'layout', { nativeEvent: { layout: { y: 530 } } });
  fireEvent.press(screen.getByRole('button', { name: 'Sign up' }));

  const { scrollTo } = screen.UNSAFE_getByType(ScrollView).instance;
  expect(scrollTo).toHaveBeenCalledWith({ y: 500 });
});

it('keeps the room of its button while the keyboard is open', () => {
  const endCoordinates = { screenX: 0, screenY: 300, width: 375, height: 300 };
  act(() => void DeviceEventEmitter.emit('keyboardWillShow', { endCoordinates }));
  expect(screen.queryByRole('button', { name: 'Sign up' })).toBeNull();
  expect(screen.getByText('SIGN UP', { includeHiddenElements: true })).toBeTruthy();
});
