import { act, fireEvent, screen } from '@testing-library/react-native';
import { createRef, useState } from 'react';
import { StyleSheet, Text, TextInput } from 'react-native';

import { colors, systemColors } from '#/core/colors';

import { show } from '../../../tests/unit/show';

import { FormInput } from './FormInput';
import { InputWithIcon, type InputWithIconHandle } from './InputWithIcon';
import { TextArea } from './TextArea';

const errorColor = systemColors.alert.error.primary;
const borderOf = (testID: string) => StyleSheet.flatten(screen.getByTestId(testID).props.style).borderColor;

it('shows the value or the default, and follows prop changes', () => {
  const field = show(<InputWithIcon iconName="user" defaultValue="draft" />);
  expect(screen.getByDisplayValue('draft')).toBeTruthy();

  field.rerender(<InputWithIcon iconName="user" defaultValue="draft" value="owned" />);
  expect(screen.getByDisplayValue('owned')).toBeTruthy();

  field.rerender(<InputWithIcon iconName="user" defaultValue="draft" />);
  expect(screen.getByDisplayValue('owned')).toBeTruthy();
});

it('clears the text once and hides the clear button', () => {
  const onChangeText = jest.fn();
  show(<InputWithIcon iconName="search" allowInputClear placeholder="Search" onChangeText={onChangeText} />);
  expect(screen.queryByRole('button')).toBeNull();

  fireEvent.changeText(screen.getByPlaceholderText('Search'), 'safety');
  fireEvent.press(screen.getByRole('button'));
  expect(onChangeText.mock.calls).toEqual([['safety'], ['']]);
  expect(screen.getByPlaceholderText('Search').props.value).toBe('');
  expect(screen.queryByRole('button')).toBeNull();
});

it('masks a password until asked to show it', () => {
  show(<InputWithIcon iconName="lock" secureTextEntry placeholder="Password" />);
  const isMasked = () => screen.getByPlaceholderText('Password').props.secureTextEntry;

  expect(isMasked()).toBe(true);
  fireEvent.press(screen.getByRole('switch', { checked: false }));
  expect(isMasked()).toBe(false);
  fireEvent.press(screen.getByRole('switch', { checked: true }));
  expect(isMasked()).toBe(true);
});

it('accepts text from its parent as if typed', () => {
  const onChangeText = jest.fn();
  const ref = createRef<InputWithIconHandle>();
  show(<InputWithIcon iconName="search" ref={ref} onChangeText={onChangeText} />);
  act(() => ref.current?.onChangeText('first aid'));
  expect(onChangeText).toHaveBeenCalledWith('first aid');
  expect(screen.getByDisplayValue('first aid')).toBeTruthy();
});

it('straightens the quotes that iOS types, except in prose and masked passwords', () => {
  const onChangeText = jest.fn();
  const { rerender } = show(<InputWithIcon iconName="search" asTyped {...{ onChangeText }} />);
  const type = (text: string) => fireEvent.changeText(screen.UNSAFE_getByType(TextInput), text);
  type('l’accueil “Sud”');
  // Changing the text would end a dictation.
  expect(screen.getByDisplayValue('l’accueil “Sud”')).toBeTruthy();
  rerender(<InputWithIcon iconName="user" {...{ onChangeText }} />);
  type('l’accueil');
  rerender(<InputWithIcon key="new" iconName="lock" secureTextEntry asTyped {...{ onChangeText }} />);
  type('l’été');
  expect(onChangeText.mock.calls).toEqual([['l\'accueil "Sud"'], ['l’accueil'], ['l’été']]);
});

it('leaves the marks of a dictation in the field, but not in the text', () => {
  const Form = () => {
    const [text, setText] = useState('');
    return (
      <>
        <TextArea value={text} onChangeText={setText} />
        <Text>{text}</Text>
      </>
    );
  };
  show(<Form />);
  fireEvent.changeText(screen.getByDisplayValue(''), 'Hello\uFFFC');
  expect(screen.getByDisplayValue('Hello\uFFFC')).toBeTruthy();
  expect(screen.getByText('Hello')).toBeTruthy();
});

it('orders focus, error and custom styles differently for single-line and multiline inputs', () => {
  const onFocus = jest.fn();
  const own = { borderColor: 'blue' };
  show(
    <>
      <FormInput testID="wrong" hasError onFocus={onFocus} />
      <FormInput testID="own" hasError style={own} />
      <TextArea testID="area" style={own} />
    </>,
  );
  ['wrong', 'own', 'area'].forEach(id => fireEvent(screen.getByTestId(id), 'focus', {}));
  expect(['wrong', 'own', 'area'].map(borderOf)).toEqual([errorColor, 'blue', colors.heatherGrey]);
  expect(onFocus).toHaveBeenCalledTimes(1);

  fireEvent(screen.getByTestId('area'), 'blur', {});
  expect(borderOf('area')).toBe('blue');
});
