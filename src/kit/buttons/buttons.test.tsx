import { act, fireEvent, screen } from '@testing-library/react-native';
import { LinearGradient } from 'expo-linear-gradient';
import type { ComponentProps } from 'react';
import { Animated, StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { Option } from '#/kit/questions/Option';
import { HeadingText } from '#/kit/text/HeadingText';
import { direction } from '#/platform/direction';

import { show } from '../../../tests/unit/show';

import { ActionToolBar } from './ActionToolBar';
import { Button } from './Button';
import { FloatingButton } from './FloatingButton';
import { SwitchMenu } from './SwitchMenu';
import { Touchable } from './Touchable';

const styleOf = ({ props }: { props: { style?: object } }) => StyleSheet.flatten(props.style);

describe('Button', () => {
  const onPress = jest.fn();
  beforeEach(() => onPress.mockClear());
  const showButton = (props: Partial<ComponentProps<typeof Button>>) =>
    show(<Button text="Send" iconName="send" onPress={onPress} {...props} />);

  it.each([
    ['disabled', { disabled: true }],
    ['loading', { isLoading: true }],
  ])('ignores presses while it is %s', (_, props) => {
    showButton(props);
    const button = screen.getByRole('button', { name: 'Send' });
    fireEvent.press(button);
    expect(button).toBeDisabled();
    expect(onPress).not.toHaveBeenCalled();
  });

  it('shows a spinner instead of the label and icon', () => {
    showButton({ isLoading: true });
    expect(screen.queryByText('SEND')).toBeNull();
    expect(screen.getByLabelText('Loading...')).toBeTruthy();
    // The label stays in the layout, so the button keeps its width.
    expect(screen.getByText('SEND', { includeHiddenElements: true })).not.toBeVisible();
  });

  it('uses a gradient only for the tenant colour', () => {
    showButton({});
    expect(screen.UNSAFE_queryAllByType(LinearGradient)).toHaveLength(1);
    showButton({ color: 'red' });
    expect(screen.UNSAFE_queryAllByType(LinearGradient)).toHaveLength(0);
  });

  it("applies a colour to an outlined button's label, not its border", () => {
    showButton({ type: 'wire', color: 'red' });
    expect(screen.getByText('SEND')).toHaveStyle({ color: 'red' });
    const [body] = screen.getByRole('button').children;
    expect(typeof body === 'object' && styleOf(body)).toHaveProperty('borderColor', '#0f4c81');
  });
});

it('lets a heading be recoloured', () => {
  show(
    <HeadingText type="more" color="red">
      All
    </HeadingText>,
  );
  expect(screen.getByText('All')).toHaveStyle({ color: 'red', fontWeight: '700', fontSize: 12 });
});

it('shows the back button only with both a label and a handler', () => {
  const props = { buttonText: 'Send', onButtonPress: jest.fn() };
  show(<ActionToolBar {...props} backText="Back" />);
  expect(screen.queryByText('Back')).toBeNull();
  show(<ActionToolBar {...props} backText="Back" onBackPress={jest.fn()} />);
  expect(screen.getByText('Back')).toBeTruthy();
});

it('positions a floating button absolutely only when given an offset', () => {
  show(<FloatingButton onPress={jest.fn()} />);
  expect(styleOf(screen.getByRole('button'))).not.toHaveProperty('position');
  show(<FloatingButton onPress={jest.fn()} bottom={0} />);
  expect(styleOf(screen.getByRole('button'))).toMatchObject({ position: 'absolute', bottom: 0 });
});

describe('SwitchMenu', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  const getMenu = (position: number) => (
    <SwitchMenu items={['One', 'Two']} menuWidth={302} position={position} onPress={jest.fn()} />
  );
  const pass = (time: number) => act(() => void jest.advanceTimersByTime(time));

  it.each([
    [false, 150],
    [true, -150],
  ])('slides its marker to the trailing side (right to left: %s)', (rtl, offset) => {
    jest.spyOn(direction, 'isRTL').mockReturnValue(rtl);
    const slide = jest.spyOn(Animated, 'timing');
    show(getMenu(1));
    expect(slide.mock.lastCall?.[1]).toMatchObject({ toValue: offset, duration: 300 });
    jest.restoreAllMocks();
  });

  it('colours the label of the last position only', () => {
    const { rerender } = show(getMenu(1));
    rerender(getMenu(0));
    pass(40);
    rerender(getMenu(1));
    pass(40);
    expect(screen.getByText('TWO')).toHaveStyle({ color: colors.white });
    rerender(getMenu(0));
    pass(50);
    expect(screen.getByText('ONE')).toHaveStyle({ color: colors.white });
    expect(screen.getByText('TWO')).toHaveStyle({ color: colors.text });
  });
});

it('keeps a press in a right-to-left row, although iPhones report a wrong position of the control', () => {
  jest.spyOn(direction, 'isRTL').mockReturnValue(true);
  const onPress = jest.fn();
  show(
    <>
      <Touchable onPress={onPress} />
      <Option role="radio" label="Yes" isChecked={false} onPress={onPress} />
    </>,
  );
  const measure = (report: (...box: number[]) => void) => report(0, 0, 100, 50, 900, 0);
  for (const role of ['button', 'radio']) {
    const control = screen.getByRole(role);
    const send = (name: string, pageX: number) =>
      fireEvent(control, name, {
        currentTarget: { measure },
        dispatchConfig: {},
        nativeEvent: { pageX, pageY: 10 },
        persist() {},
      });
    send('responderGrant', 20);
    send('responderMove', 21);
    send('responderRelease', 21);
  }
  expect(onPress).toHaveBeenCalledTimes(2);
  jest.restoreAllMocks();
});
