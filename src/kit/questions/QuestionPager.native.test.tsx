import { act, fireEvent, screen } from '@testing-library/react-native';
import { FlatList } from 'react-native';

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
