import { fireEvent, screen } from '@testing-library/react-native';
import type { HostInstance } from 'react-native';

import { show } from '../../../tests/unit/show';

import { TextInput } from './TextInput';

// The preset's mock doesn't keep track of the focus.
jest.mock('react-native/Libraries/Components/TextInput/TextInput', () =>
  jest.requireActual('react-native/Libraries/Components/TextInput/TextInput'),
);

interface InputState {
  currentlyFocusedInput: () => HostInstance | null;
  isTextInput: (input: HostInstance) => boolean;
  blurTextInput: (input: HostInstance) => void;
}
const { default: state } = jest.requireActual<{ default: InputState }>(
  'react-native/Libraries/Components/TextInput/TextInputState',
);

it('closes the keyboard when the focused field disappears', () => {
  const { rerender } = show(<TextInput testID="field" />);
  fireEvent(screen.getByTestId('field'), 'focus', {});
  const field = state.currentlyFocusedInput()!;
  // Devices only blur an input that is still registered.
  field.blur = () => state.isTextInput(field) && state.blurTextInput(field);

  rerender(<></>);
  expect(state.currentlyFocusedInput()).toBeNull();
});
