/*
 * Checks that the pager's index and its scroll offset stay in step through swipes, jumps,
 * rotations and scrolls by a screen reader. `openQuiz` renders a pager whose parent keeps the
 * index, and couples it to a simulated scrolling row that plays the native side. Tests move the
 * row, let it rest where something has to settle, and compare both values in `expectQuestion`. The
 * shared cases run once from the left and once from the right. The last test needs no row: it
 * renders the pager directly to look at the keyboard.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { createRef, type Ref, useState } from 'react';
import { I18nManager, Keyboard, PixelRatio, Text } from 'react-native';

import { show } from '../../../tests/unit/show';
import { simulateRow } from '../../../tests/unit/simulateRow';
import { QuestionPager, type QuestionPagerHandle } from './QuestionPager';

/**
 * A slide is narrower than the window, which leaves an inset of (360 - 338) / 2 = 11 on either
 * side in portrait and 113 in landscape.
 */
const PORTRAIT = { width: 360, slideWidth: 338 };
const LANDSCAPE = { width: 800, slideWidth: 574 };

interface QuizProps {
  ref: Ref<QuestionPagerHandle>;
  count: number;
  start: number;
  layout: typeof PORTRAIT;
}

/**
 * Keeps the index as a real parent would, and shows it as text so that a test can read it.
 */
function Quiz({ ref, count, start, layout: { width, slideWidth } }: QuizProps) {
  const [index, setIndex] = useState(start);
  return (
    <>
      <Text testID="index">{index}</Text>
      <QuestionPager
        ref={ref}
        slideKeys={Array.from({ length: count }, (_, position) => String(position))}
        slideWidth={slideWidth}
        inset={(width - slideWidth) / 2}
        index={index}
        isAnswering
        onIndexChange={setIndex}
        renderSlide={() => null}
      />
    </>
  );
}

const openQuiz = (start = 0, count = 8, firstLayout = PORTRAIT) => {
  const pager = createRef<QuestionPagerHandle>();
  // Replaced by `turn`. `render`, `getContentWidth` and `expectQuestion` read it at each call, so
  // they follow the rotation.
  let layout = firstLayout;
  const render = () => <Quiz ref={pager} count={count} start={start} layout={layout} />;
  // All slides plus both insets: 8 slides in portrait take 7 * 338 + 360 = 2726, the same as 8 *
  // 338 + 2 * 11.
  const getContentWidth = () => (count - 1) * layout.slideWidth + layout.width;
  const { rerender } = show(render());
  const row = simulateRow(layout.width, getContentWidth());
  // Lets the first layout settle, so that the pager stands at `start` before a test acts.
  row.rest();
  return {
    ...row,
    // 1 goes to the next question and -1 to the previous one, in both reading directions.
    swipe(slides: 1 | -1) {
      row.drag(slides * 100);
      row.release(slides);
    },
    turn(next: typeof PORTRAIT) {
      // Must come before the row turns, because the new content width and the new render depend on
      // it.
      layout = next;
      row.turn(layout.width, getContentWidth(), () => rerender(render()));
    },
    jumpTo: (index: number) => act(() => pager.current?.jumpTo(index)),
    expectQuestion(index: number) {
      // The index alone isn't enough: the pager could report the right question while the row
      // stands between two.
      expect(screen.getByTestId('index').props.children).toBe(index);
      // To the pixel.
      expect(Math.abs(row.getOffset() - index * layout.slideWidth)).toBeLessThan(0.5);
    },
  };
};

beforeEach(() => void jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

describe.each(['left', 'right'])('from the %s', side => {
  beforeEach(() => void jest.replaceProperty(I18nManager, 'isRTL', side === 'right'));

  it.each([0, 1, 4, 7])('stays at question %i when the phone is turned', index => {
    const { turn, rest, expectQuestion } = openQuiz(index);
    expectQuestion(index);
    // Turns there and back, so an error that only shows on the return is caught too.
    for (const layout of [LANDSCAPE, PORTRAIT]) {
      turn(layout);
      rest();
      expectQuestion(index);
    }
  });

  it('follows swipes, also between turns, and jumps', () => {
    const { swipe, turn, jumpTo, rest, expectQuestion } = openQuiz(1);
    swipe(-1);
    expectQuestion(0);
    swipe(1);
    swipe(1);
    expectQuestion(2);
    turn(LANDSCAPE);
    rest();
    swipe(1);
    expectQuestion(3);
    jumpTo(6);
    rest();
    expectQuestion(6);
    swipe(-1);
    rest();
    expectQuestion(5);
  });

  it('follows the first swipe after a turn at the first question', () => {
    // Starts at the second question, so that the first one is reached by a swipe and not by the
    // initial scroll.
    const { swipe, turn, rest, expectQuestion } = openQuiz(1);
    swipe(-1);
    turn(LANDSCAPE);
    rest();
    swipe(1);
    rest();
    expectQuestion(1);
  });

  it('is at a question again after a swipe during which the phone was turned', () => {
    const { drag, turn, rest, swipe, expectQuestion } = openQuiz(4);
    // No `release` follows, so the pager must find its place without the end of a drag.
    drag(150);
    // The swipe doesn't end: the system takes the touch away.
    turn(LANDSCAPE);
    rest();
    expectQuestion(4);
    swipe(1);
    expectQuestion(5);
  });

  it('takes the question in view for the current one after a small drag right after a turn', () => {
    // Starts at the last of four questions, and drags before the turn has come to rest.
    const { drag, release, turn, rest, getOffset, expectQuestion } = openQuiz(3, 4);
    turn(LANDSCAPE);
    drag(-20);
    release(1);
    rest();
    // Either neighbour is accepted, as long as the index matches the slide the row has stopped at.
    expectQuestion(Math.round(getOffset() / LANDSCAPE.slideWidth));
  });

  it('snaps after a scroll by a screen reader, but not under a finger', () => {
    const { scrollBy, drag, release, rest, getOffset, expectQuestion } = openQuiz(0, 8, LANDSCAPE);
    // Readers scroll by the width of the list.
    scrollBy(LANDSCAPE.width);
    rest();
    expectQuestion(1);
    drag(200);
    rest();
    // The finger is still down, so the row stays at 774 between two questions, even after a rest.
    expect(getOffset()).toBeCloseTo(LANDSCAPE.slideWidth + 200, 0);
    release(1);
    expectQuestion(2);
    // From 2 * 574 = 1148 to 1948, about 3.4 slides, which snaps to question 3.
    scrollBy(LANDSCAPE.width);
    rest();
    expectQuestion(3);
  });

  it('keeps the cards of a long quiz in place where a slide is no whole number of pixels', () => {
    jest.spyOn(PixelRatio, 'get').mockReturnValue(3.5);
    // A slide of 385 takes 1347.5 pixels at this density. Half a pixel lost on each slide would
    // add up to 39.5 pixels at the last question.
    const { swipe, expectQuestion } = openQuiz(0, 80, { width: 412, slideWidth: 385 });
    for (let index = 1; index < 80; index++) {
      swipe(1);
      expectQuestion(index);
    }
  });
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
  // The pager starts with its own index as the focused one, so opening it must not close the
  // keyboard.
  const { rerender } = show(renderPager(0));
  fireEvent(screen.getByText('Question 0'), 'focus');
  expect(dismiss).not.toHaveBeenCalled();
  // The focus was last seen in slide 0, so the move to slide 1 closes the keyboard.
  rerender(renderPager(1));
  expect(dismiss).toHaveBeenCalledTimes(1);

  // Slide 2 already has content as a neighbour of slide 1. Its focus is noted before the index
  // changes, so the count below stays at one.
  fireEvent(screen.getByText('Question 2'), 'focus');
  rerender(renderPager(2));
  expect(dismiss).toHaveBeenCalledTimes(1);
});
