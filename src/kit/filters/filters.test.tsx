import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import type { PanGesture } from 'react-native-gesture-handler';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';

import { EventBus } from '#/core/services/EventBus';
import type { DateValue } from '#/kit/forms/DatePicker';

import { show } from '../../../tests/unit/show';

import { DateRangeFilter, type DateRangeValue } from './DateRangeFilter';
import { KeywordsFilter } from './KeywordsFilter';
import { MultiSelectFilter } from './MultiSelectFilter';
import { RangeSliderFilter, type RangeValue } from './RangeSliderFilter';

const options = ['Safety', 'Sales', 'Law', 'Design', 'First aid', 'Finance', 'Languages', 'Health'].map(
  (name, id) => ({ id, name }),
);
const countShown = () => screen.queryAllByRole('checkbox').length;

beforeEach(() => jest.useFakeTimers());
const press = (text: string | RegExp) => {
  fireEvent.press(screen.getByText(text));
  act(() => jest.runAllTimers());
};

it('expands a long list in two steps and keeps it open', () => {
  const onValueChange = jest.fn();
  show(
    <MultiSelectFilter
      title="CATEGORIES"
      items={options}
      limit={5}
      selectedValues={[3, 7]}
      onValueChange={onValueChange}
      showMoreText="See all"
    />,
  );
  expect(countShown()).toBe(0);
  expect(screen.queryByText('See all')).toBeNull();
  press('CATEGORIES');
  expect(countShown()).toBe(5);
  press('See all');
  press('CATEGORIES');
  expect(countShown()).toBe(8);
  expect(screen.getByText('Show less')).toBeTruthy();

  press('Law');
  press('Design');
  const [add, remove] = onValueChange.mock.calls.map(([update]) => update);
  expect(add([3, 7])).toEqual([3, 7, 2]);
  expect(remove([3, 7, 2])).toEqual([7, 2]);
});

it('always shows a list of three', () => {
  show(
    <MultiSelectFilter title="T" items={options.slice(0, 3)} selectedValues={[]} onValueChange={() => {}} />,
  );
  press('T');
  expect(countShown()).toBe(3);
});

it('searches and selects keywords, and closes on request', () => {
  function Keywords() {
    const [names, setNames] = useState<string[]>(['Law']);
    return (
      <KeywordsFilter
        title="Keywords"
        items={options}
        limit={6}
        selectedValues={names}
        onValueChange={setNames}
        resetTitle="Reset"
      />
    );
  }
  show(<Keywords />);
  press('Keywords');
  expect(countShown()).toBe(6);
  fireEvent.changeText(screen.getByPlaceholderText('Search keyword'), 'LA');
  expect(countShown()).toBe(2);
  press('Languages');
  expect(screen.getAllByLabelText(/^Remove /).map(mark => mark.props.accessibilityLabel)).toEqual([
    'Remove Law',
    'Remove Languages',
  ]);

  act(() => EventBus.emit('close-dropdown-list'));
  expect(countShown()).toBe(0);
  fireEvent.press(screen.getByLabelText('Remove Law'));
  press('Reset');
  expect(screen.queryByText('Languages')).toBeNull();
});

it('closes an open dropdown when another one opens', () => {
  show(
    <>
      <KeywordsFilter
        title="Keywords"
        items={options.slice(0, 2)}
        selectedValues={[]}
        onValueChange={() => {}}
      />
      <KeywordsFilter title="Skills" items={options} selectedValues={[]} onValueChange={() => {}} />
    </>,
  );
  press('Skills');
  press('Keywords');
  expect(countShown()).toBe(2);
});

it('renders more keywords as the list scrolls', () => {
  const names = Array.from({ length: 50 }, (_, id) => ({ id, name: `Name ${id}` }));
  show(<KeywordsFilter title="Names" items={names} selectedValues={[]} onValueChange={() => {}} />);
  press('Names');
  const scrollTo = (y: number) =>
    fireEvent.scroll(screen.getByPlaceholderText('Search keyword'), {
      nativeEvent: {
        contentOffset: { y },
        contentSize: { height: 1200 },
        layoutMeasurement: { height: 250 },
      },
    });
  scrollTo(100);
  expect(countShown()).toBe(40);
  scrollTo(800);
  expect(countShown()).toBe(50);
});

const march3 = new Date(2024, 2, 3);
it.each([
  ['both sides', false, march3, { from: march3, to: march3 }],
  ['one side', true, march3, { from: march3, to: '' }],
  ['nothing when cleared', false, '' as DateValue, { from: '', to: '' }],
])('fills %s of an open date range', (_, allowOneDayRange, picked, expected) => {
  let date: DateRangeValue = { from: '', to: '' };
  show(
    <DateRangeFilter
      title="DATE"
      date={date}
      setDate={update => (date = update(date))}
      allowOneDayRange={allowOneDayRange}
    />,
  );
  screen.UNSAFE_getAllByProps({ placeholder: 'Start date' })[0]?.props.onValueChange(picked);
  expect(date).toEqual(expected);
});

describe('a range from 0 to 100', () => {
  const metadata = { min: 0, max: 100 };
  const showRange = (range: RangeValue) => {
    const setRange = jest.fn();
    show(
      <RangeSliderFilter title="POINTS" {...metadata} range={range} setRange={setRange} displayRangeInputs />,
    );
    return setRange;
  };

  it('reports a thumb at its end as unbounded', () => {
    const setRange = showRange({ from: 1, to: '' });
    const [low, high] = screen.getAllByRole('adjustable');
    const step = (thumb: typeof low, actionName: string) =>
      thumb && fireEvent(thumb, 'accessibilityAction', { nativeEvent: { actionName } });
    step(low, 'increment');
    step(low, 'decrement');
    step(high, 'increment');
    expect(setRange.mock.calls).toEqual([[{ from: 2, to: '', metadata }], [{ from: '', to: '', metadata }]]);
  });

  it('picks the thumb by drag direction when both overlap', () => {
    const setRange = showRange({ from: 100, to: 100 });
    const [start, end] = [{ absoluteX: 300 }, { absoluteX: 200 }];
    act(() => fireGestureHandler<PanGesture>(getByGestureTestId('POINTS ≤'), [start, start, end]));
    act(() => jest.runAllTimers());
    expect(setRange).toHaveBeenCalledWith({ from: expect.any(Number), to: '', metadata });
  });

  it.each([
    ['150', 1, { to: 100 }],
    ['2', 1, { to: 5 }],
    ['', 0, { from: 0 }],
    ['60', 0, { from: 50 }],
    ['7', 0, { from: 7 }],
    ['1a', 0, undefined],
    ['-3', 0, undefined],
  ])('parses "%s" in field %i as %j', (text, field, change) => {
    const range = { from: 5, to: 50 };
    const setRange = showRange(range);
    const input = screen.getAllByLabelText(/^POINTS/).filter(({ props }) => props.onChangeText)[field];
    if (!input) throw new Error('There is no field');
    fireEvent.changeText(input, text);
    expect(setRange.mock.calls).toEqual(change ? [[{ ...range, ...change, metadata }]] : []);
  });

  it('shows a bound as it is typed, and as it counts once the field is left', () => {
    function Points() {
      const [range, setRange] = useState<RangeValue>({ from: 40, to: '' });
      return (
        <RangeSliderFilter
          title="POINTS"
          {...metadata}
          range={range}
          setRange={setRange}
          displayRangeInputs
        />
      );
    }
    show(<Points />);
    const input = screen.getByDisplayValue('100');
    fireEvent.changeText(input, '7');
    expect(input).toHaveDisplayValue('7');
    fireEvent.changeText(input, '75');
    fireEvent(input, 'blur');
    expect(input).toHaveDisplayValue('75');
    fireEvent.changeText(input, '7');
    fireEvent(input, 'blur');
    expect(input).toHaveDisplayValue('40');
  });
});
