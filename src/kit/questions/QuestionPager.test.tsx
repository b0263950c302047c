/*
 * Checks which touches on an answer count as a tap, with the pager, a card and an option nested as
 * in a quiz. The test renderer passes no touches on, so `touch` negotiates between the nested
 * views which of them owns the finger, the responder. A swipe or a scroll takes the touch away
 * from the option, which then gets no release and must not report a press. The clock is moved by
 * hand, because touches right after opening are ignored.
 */
import { act, screen } from '@testing-library/react-native';
import type { ReactTestInstance } from 'react-test-renderer';

import { show } from '../../../tests/unit/show';

import { Option } from './Option';
import { QuestionCard } from './QuestionCard';
import { QuestionPager } from './QuestionPager';

// The preset's mock doesn't take a touch over from what lies inside it.
jest.mock('react-native/Libraries/Components/ScrollView/ScrollView', () =>
  jest.requireActual('react-native/Libraries/Components/ScrollView/ScrollView'),
);

/**
 * The pager reads this clock too, when it opens and at the start of each touch.
 */
let now = performance.now();
jest.spyOn(performance, 'now').mockImplementation(() => now);

const WIDTH = 300;

/**
 * Lists the host elements from the target outwards. Components are left out, as their props would
 * call the same handlers twice.
 */
const getPath = (element: ReactTestInstance | null): ReactTestInstance[] =>
  element ? [...(typeof element.type === 'string' ? [element] : []), ...getPath(element.parent)] : [];

/** Plays React Native's responder system, which the test renderer lacks, for one finger on an element. */
const touch = (target: ReactTestInstance) => {
  const path = getPath(target);
  // The innermost scroll view belongs to the card, the next one to the pager.
  const [slide, pager] = path.filter(({ type }) => String(type) === 'RCTScrollView');
  let responder: ReactTestInstance | undefined;

  // Calls the handler if the view has one and returns its answer. Without a view or a handler, the
  // result is undefined.
  const send = (view: ReactTestInstance | undefined, name: string, isTouching = true) => {
    const nativeEvent = { touches: isTouching ? [{}] : [], pageX: 0, pageY: 0 };
    const event = { nativeEvent, target: {}, currentTarget: { measure: () => {} }, persist: () => {} };
    return view?.props[name]?.(event);
  };
  const offer = (name: string, views: ReactTestInstance[]) => {
    // The capture phase asks from the outermost view inwards, and only if nobody takes the touch
    // does the second phase ask from the target outwards.
    const taker =
      [...views].reverse().find(view => send(view, `${name}Capture`)) ?? views.find(view => send(view, name));
    if (!taker || taker === responder) return;
    // Only an explicit false keeps the touch; a responder without this handler gives it up.
    if (responder && send(responder, 'onResponderTerminationRequest') === false) return;
    send(responder, 'onResponderTerminate');
    responder = taker;
    send(responder, 'onResponderGrant');
  };
  const scroll = (view: ReactTestInstance) => {
    // Offers the touch to the scrolling view and those around it, not to the option inside.
    offer('onScrollShouldSetResponder', path.slice(path.indexOf(view)));
  };

  act(() => {
    offer('onStartShouldSetResponder', path);
    for (const view of path) send(view, 'onTouchStart');
  });
  return {
    scrollCard: () => act(() => scroll(slide!)),
    swipe: () => act(() => scroll(pager!)),
    release: () =>
      act(() => {
        // Goes to whoever holds the touch by now, so an option that has lost it hears nothing.
        send(responder, 'onResponderRelease', false);
        for (const view of path) send(view, 'onTouchEnd', false);
      }),
  };
};

it('takes a tap for an answer, but not a swipe, a scroll or the end of a double tap on "Let\'s go!"', () => {
  const choose = jest.fn();
  show(
    <QuestionPager
      ref={null}
      slideKeys={['1', '2']}
      slideWidth={WIDTH}
      index={0}
      isAnswering
      onIndexChange={jest.fn()}
      renderSlide={index => (
        <QuestionCard width={WIDTH}>
          <Option role="radio" label={`Answer ${index}`} isChecked={false} onPress={choose} />
        </QuestionCard>
      )}
    />,
  );
  const answer = screen.getByRole('radio', { name: 'Answer 0' });

  // At 499 ms, the frame of the slide still captures the touch. At 500 ms, it lets touches
  // through.
  now += 499;
  touch(answer).release();
  expect(choose).not.toHaveBeenCalled();
  now += 1;

  const swipe = touch(answer);
  swipe.swipe();
  swipe.release();
  expect(choose).not.toHaveBeenCalled();
  // A plain tap afterwards must work, which shows that the swipe has left nothing blocked.
  touch(answer).release();
  expect(choose).toHaveBeenCalledTimes(1);

  const scroll = touch(answer);
  scroll.scrollCard();
  scroll.scrollCard();
  scroll.release();
  expect(choose).toHaveBeenCalledTimes(1);
});
