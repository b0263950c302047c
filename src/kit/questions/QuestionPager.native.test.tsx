import { act, fireEvent, screen } from '@testing-library/react-native';
import { FlatList, Keyboard, Text } from 'react-native';

import { show } from '../../../tests/unit/show';

import { QuestionPager } from './QuestionPager';

it('snaps after a scroll by a screen reader, but not under a finger or during its momentum', () => {
  jest.useFakeTimers();
  const onIndexChange = jest.fn();
  // A phone in landscape.
  const [width, slideWidth, height] = [800, 568, 300];
  show(
    <QuestionPager
      ref={null}
      slideKeys={['1', '2', '3', '4']}
      slideWidth={slideWidth}
      inset={(width - slideWidth) / 2}
      index={0}
      isAnswering
      onIndexChange={onIndexChange}
      renderSlide={() => null}
    />,
  );
  const list = screen.UNSAFE_getByType(FlatList);
  const scroller = list.find(({ type }) => String(type) === 'RCTScrollView');
  const snap = jest.spyOn(list.instance, 'scrollToOffset').mockImplementation();
  const scrollTo = (x: number) => {
    const contentSize = { width: 3 * slideWidth + width, height };
    const nativeEvent = { contentOffset: { x, y: 0 }, contentSize, layoutMeasurement: { width, height } };
    fireEvent.scroll(scroller, { nativeEvent });
    act(() => void jest.advanceTimersByTime(1000));
  };

  // Readers scroll by the width of the list.
  scrollTo(width);
  expect(snap.mock.calls).toEqual([[{ offset: slideWidth, animated: false }]]);
  expect(onIndexChange).toHaveBeenLastCalledWith(1);

  fireEvent(scroller, 'scrollBeginDrag', { nativeEvent: {} });
  scrollTo(600);
  fireEvent(scroller, 'scrollEndDrag', { nativeEvent: {} });
  scrollTo(700);
  expect(snap).toHaveBeenCalledTimes(1);
  fireEvent(scroller, 'momentumScrollEnd', { nativeEvent: {} });
  scrollTo(slideWidth + width);
  expect(snap).toHaveBeenLastCalledWith({ offset: 2 * slideWidth, animated: false });
  jest.useRealTimers();
});

it('closes the keyboard at another question, unless one of its fields has the focus', () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  const renderPager = (index: number) => (
    <QuestionPager
      ref={null}
      slideKeys={['1', '2', '3']}
      slideWidth={300}
      index={index}
      isAnswering
      onIndexChange={jest.fn()}
      renderSlide={position => <Text>Question {position}</Text>}
    />
  );
  const { rerender } = show(renderPager(0));
  fireEvent(screen.getByText('Question 0'), 'focus');
  expect(dismiss).not.toHaveBeenCalled();
  rerender(renderPager(1));
  expect(dismiss).toHaveBeenCalledTimes(1);

  fireEvent(screen.getByText('Question 2'), 'focus');
  rerender(renderPager(2));
  expect(dismiss).toHaveBeenCalledTimes(1);
});
