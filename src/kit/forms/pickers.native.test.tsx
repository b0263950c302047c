import DateTimePicker from '@react-native-community/datetimepicker';
import { Picker } from '@react-native-picker/picker';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { AccessibilityInfo, Keyboard, Modal, Platform } from 'react-native';

import { show } from '../../../tests/unit/show';

import { CustomFieldDate } from './CustomFieldDate';
import { DatePicker } from './DatePicker';
import { SelectPicker, type SelectPickerHandle } from './SelectPicker';

jest.mock('@react-native-community/datetimepicker', () => jest.fn(() => null));

const isIos = Platform.OS === 'ios';

const turnTo = (date: Date) =>
  act(() => screen.UNSAFE_getByType(DateTimePicker).props.onValueChange({}, date));
const confirm = () => isIos && fireEvent.press(screen.getByText('Choose'));
const pick = (date: Date) => {
  turnTo(date);
  confirm();
};

it('reports a confirmed date once, and discards a dismissed one', () => {
  const onValueChange = jest.fn();
  const date = new Date(2024, 2, 5, 10, 30, 15);
  const props = { selectedValue: date, renderLabelValue: () => 'the day', onValueChange };
  const { rerender } = show(<DatePicker {...props} />);

  fireEvent.press(screen.getByText('the day'));
  const renderCount = jest.mocked(DateTimePicker).mock.calls.length;
  rerender(<DatePicker {...props} placeholder="None" />);
  // A re-render would reset Android's dialog to its initial date.
  if (!isIos) expect(DateTimePicker).toHaveBeenCalledTimes(renderCount);
  pick(isIos ? new Date(date) : new Date(2024, 2, 5, 10, 30));
  expect(onValueChange).not.toHaveBeenCalled();
  expect(screen.UNSAFE_queryByType(DateTimePicker)).toBeNull();

  fireEvent.press(screen.getByText('the day'));
  if (isIos) {
    turnTo(new Date(2024, 2, 9));
    fireEvent.press(screen.getByLabelText('Close'));
  } else {
    act(() => screen.UNSAFE_getByType(DateTimePicker).props.onDismiss());
  }
  expect(onValueChange).not.toHaveBeenCalled();

  fireEvent.press(screen.getByText('the day'));
  expect(screen.UNSAFE_getByType(DateTimePicker).props.value).toEqual(date);
  pick(new Date(2024, 2, 7, 10, 30, 15));
  expect(onValueChange.mock.calls).toEqual([[new Date(2024, 2, 7, 10, 30, 15)]]);

  fireEvent.press(screen.getByLabelText(/^Remove/));
  expect(onValueChange).toHaveBeenLastCalledWith('');
});

it.each([
  ['after midnight', new Date(2024, 2, 5, 0, 30)],
  ['at noon', new Date(2024, 2, 5, 12)],
  ['before midnight', new Date(2024, 2, 5, 23, 30)],
])('keeps the day of a custom field that is picked %s', (_, picked) => {
  const setValue = jest.fn();
  const { rerender } = show(<CustomFieldDate label="Hired" setValue={setValue} />);
  fireEvent.press(screen.getByLabelText('Hired'));
  pick(picked);
  const [[sent]] = setValue.mock.calls;
  expect(sent.toISOString()).toMatch(/^2024-03-05/);
  rerender(<CustomFieldDate label="Hired" value={sent} setValue={setValue} />);
  expect(screen.getByText('2024/03/05')).toBeTruthy();
});

it('closes its native window when another screen opens, which it would cover', async () => {
  const ref = createNavigationContainerRef<{ Main: undefined; Other: undefined }>();
  const Root = createStackNavigator();
  const Nested = createStackNavigator();
  const Form = () => <DatePicker label="Hired" selectedValue="" onValueChange={jest.fn()} />;
  const Main = () => (
    <Nested.Navigator>
      <Nested.Screen name="Form" component={Form} />
    </Nested.Navigator>
  );
  show(
    <NavigationContainer ref={ref}>
      <Root.Navigator>
        <Root.Screen name="Main" component={Main} />
        <Root.Screen name="Other">{() => null}</Root.Screen>
      </Root.Navigator>
    </NavigationContainer>,
  );
  fireEvent.press(screen.getByLabelText('Hired'));
  expect(screen.UNSAFE_queryByType(DateTimePicker)).not.toBeNull();
  act(() => ref.navigate('Other'));
  expect(screen.UNSAFE_queryByType(DateTimePicker)).toBeNull();
});

it('chooses among options', () => {
  const onValueChange = jest.fn();
  const ref = createRef<SelectPickerHandle>();
  const items = [
    { value: '', label: 'Language' },
    { value: 'fr', label: 'French' },
  ];
  show(<SelectPicker ref={ref} items={items} selectedValue="" onValueChange={onValueChange} />);
  const choose = (value: string) => {
    act(() => screen.UNSAFE_getByType(Picker).props.onValueChange(value));
    confirm();
  };

  act(() => ref.current?.display());
  choose('');
  expect(onValueChange).not.toHaveBeenCalled();
  if (isIos) fireEvent.press(screen.getByText('Language'));
  choose('fr');
  expect(onValueChange.mock.calls).toEqual([['fr']]);
});

if (isIos) {
  it.each([DatePicker, SelectPicker])(
    'closes the keyboard before it opens a modal, which would bring it back',
    Picker => {
      const wereOpen: boolean[] = [];
      const noteModal = () => wereOpen.push(screen.UNSAFE_queryAllByType(Modal).length > 0);
      jest.spyOn(Keyboard, 'dismiss').mockImplementation(noteModal);
      show(<Picker label="Hired" items={[]} selectedValue="" onValueChange={jest.fn()} />);
      fireEvent.press(screen.getByLabelText('Hired'));
      expect(screen.UNSAFE_queryAllByType(Modal)).toHaveLength(1);
      expect(wereOpen).toEqual([false]);
    },
  );

  it('chooses the first entry of a wheel that was not turned, if it has one', () => {
    const onValueChange = jest.fn();
    const items = [
      { value: 'UTC', label: 'Greenwich' },
      { value: 'CET', label: 'Paris' },
    ];
    const picker = { label: 'Time zone', onValueChange };
    const { rerender } = show(<SelectPicker {...picker} items={[]} selectedValue="CET" />);
    fireEvent.press(screen.getByLabelText('Time zone'));
    confirm();
    expect(onValueChange).not.toHaveBeenCalled();

    rerender(<SelectPicker {...picker} items={items} selectedValue="" />);
    fireEvent.press(screen.getByLabelText('Time zone'));
    confirm();
    expect(onValueChange.mock.calls).toEqual([['UTC']]);
  });
} else {
  it.each([
    ['takes the touches from the native drop-down, which would open on a slow drag', false],
    ['leaves the touches to the native drop-down while TalkBack is on', true],
  ])('%s', async (_case, isTalkBackOn) => {
    jest.mocked(AccessibilityInfo.isScreenReaderEnabled).mockResolvedValueOnce(isTalkBackOn);
    const picker = { label: 'Language', items: [], selectedValue: '', onValueChange: jest.fn() };
    const { rerender } = show(<SelectPicker {...picker} />);
    await act(async () => {});
    const open = jest.spyOn(screen.UNSAFE_getByType(Picker).instance, 'focus').mockImplementation();
    fireEvent.press(screen.getByLabelText('Language'));
    rerender(<SelectPicker {...picker} disabled />);
    fireEvent.press(screen.getByLabelText('Language'));
    expect(open).toHaveBeenCalledTimes(isTalkBackOn ? 0 : 1);
  });
}
