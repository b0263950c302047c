import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import {
  AccessibilityInfo,
  FlatList,
  RefreshControl,
  ScrollView as SystemScrollView,
  StyleSheet,
} from 'react-native';

import { ThemedText } from '#/kit/text/ThemedText';

import { show } from '../../../tests/unit/show';

import { Carousel } from './Carousel';
import { List } from './List';
import { PaginatedList } from './PaginatedList';
import { ScrollView } from './ScrollView';
import { SwiperFlatList } from './SwiperFlatList';

const getList = () => screen.UNSAFE_getByType(FlatList);
const renderItem = ({ item }: { item: number }) => <ThemedText>{item}</ThemedText>;
const scrollTo = (y: number) =>
  fireEvent.scroll(getList(), {
    nativeEvent: {
      contentOffset: { x: 0, y },
      contentSize: { height: 900 },
      layoutMeasurement: { height: 600 },
    },
  });

const showPages = (props: Partial<ComponentProps<typeof PaginatedList<number>>> = {}) => {
  const onLoadMore = jest.fn();
  const render = (changes?: typeof props) => (
    <PaginatedList
      data={[1, 2, 3]}
      renderItem={renderItem}
      keyExtractor={String}
      numberPerPage={3}
      loadedAllText="That is all"
      onLoadMore={onLoadMore}
      {...props}
      {...changes}
    />
  );
  const { rerender } = show(render());
  return {
    onLoadMore,
    change: (changes: typeof props) => rerender(render(changes)),
    reachEnd: () => act(() => getList().props.onEndReached({ distanceFromEnd: 0 })),
  };
};

it('closes the keyboard when search results are dragged, but not when a talk or comments are', () => {
  const getMode = () => screen.UNSAFE_getByType(SystemScrollView).props.keyboardDismissMode;
  show(<List data={[1]} renderItem={renderItem} />);
  expect(getMode()).toBe('on-drag');
  screen.rerender(<List data={[1]} renderItem={renderItem} inverted />);
  expect(getMode()).toBe('none');
  // The comment writer hides when its input loses the focus.
  screen.rerender(<ScrollView />);
  expect(getMode()).toBeUndefined();
});

it("lets a tap on an iPhone's status bar scroll lists to the top, but neither talks nor rows", () => {
  const wantsTaps = (props: { inverted?: boolean; horizontal?: boolean }) => {
    show(<List data={[1]} renderItem={renderItem} {...props} />);
    return screen.UNSAFE_getByType(SystemScrollView).props.scrollsToTop;
  };
  expect([{}, { inverted: true }, { horizontal: true }].map(wantsTaps)).toEqual([true, false, false]);
});

it('keeps a refresh turning until its page is back in view', () => {
  jest.useFakeTimers();
  const listeners: Record<string, () => void> = {};
  const addListener = (event: string, listener: () => void) => {
    listeners[event] = listener;
    return () => {};
  };
  const render = (refreshing: boolean) => (
    <NavigationContext value={{ addListener } as never}>
      <ScrollView refreshing={refreshing} onRefresh={() => {}} />
    </NavigationContext>
  );
  const isTurning = () => screen.UNSAFE_getByType(RefreshControl).props.refreshing;
  show(render(true));
  act(() => listeners.blur?.());
  act(() => jest.advanceTimersByTime(300));
  screen.rerender(render(false));
  act(() => listeners.focus?.());
  act(() => jest.advanceTimersByTime(400));
  expect(isTurning()).toBe(true);
  act(() => jest.advanceTimersByTime(100));
  expect(isTurning()).toBe(false);

  // In view, it ends at once.
  screen.rerender(render(true));
  expect(isTurning()).toBe(true);
  screen.rerender(render(false));
  expect(isTurning()).toBe(false);
  jest.useRealTimers();
});

it.each([
  ['a full page', {}, 1],
  ['less than a page', { data: [1, 2] }, 0],
  ['a page that lost a row', { data: [1, 2], hasNextPage: true }, 1],
  ['a refresh', { isRefreshing: true }, 0],
  ['a load', { isLoadingMore: true }, 0],
  ['a failed load', { isLoadingMoreError: true }, 0],
  ['the last page', { hasLoadedAll: true }, 0],
])('loads more at the end of a scrolled list after %s', (_, props, count) => {
  const { onLoadMore, reachEnd } = showPages(props);
  reachEnd();
  expect(onLoadMore).not.toHaveBeenCalled();
  scrollTo(300);
  expect(onLoadMore).toHaveBeenCalledTimes(count);
});

it.each([
  ['more', 'at the end', 300, 1],
  ['nothing', 'back at the top', 0, 0],
])('loads %s after a refresh if the learner is %s by then', (_more, _place, y, count) => {
  const { onLoadMore, reachEnd, change } = showPages({ isRefreshing: true });
  scrollTo(300);
  reachEnd();
  scrollTo(y);
  expect(onLoadMore).not.toHaveBeenCalled();
  change({ isRefreshing: false });
  expect(onLoadMore).toHaveBeenCalledTimes(count);
});

it.each([
  ['the end', { hasLoadedAll: true }, 'That is all'],
  ['a failed load', { isLoadingMoreError: true }, '+ LOAD MORE'],
  ['nothing while it loads again', { isLoadingMore: true, isLoadingMoreError: true }, null],
  ['nothing below less than a page', { data: [1], hasLoadedAll: true }, null],
])('shows %s in the footer', (_, props, text) => {
  const { onLoadMore } = showPages(props);
  expect(screen.queryByText(/That is all|LOAD MORE/)?.props.children ?? null).toBe(text);
  if (text?.startsWith('+')) {
    fireEvent.press(screen.getByText(text));
    expect(onLoadMore).toHaveBeenCalledTimes(1);
  }
});

it('offers the next page when the first is too short to scroll', () => {
  showPages();
  act(() => {
    getList().props.onLayout({ nativeEvent: { layout: { height: 800 } } });
    getList().props.onContentSizeChange(400, 300);
  });
  expect(screen.getByText('+ LOAD MORE')).toBeTruthy();
});

it('turns a carousel automatically, unless a screen reader is on', async () => {
  jest.useFakeTimers();
  jest.spyOn(AccessibilityInfo, 'isScreenReaderEnabled').mockResolvedValue(true);
  const listen = jest.spyOn(AccessibilityInfo, 'addEventListener');
  const renderSlide = (item: number, isActive: boolean) => isActive && <ThemedText>{item}</ThemedText>;
  show(
    <Carousel items={[1, 2]} renderItem={renderSlide} width={300} slideWidth={280} autoplayInterval={8000} />,
  );
  await act(async () => {});
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  expect(screen.getByText('1')).toBeTruthy();

  const [[, change]] = listen.mock.calls as unknown as [[string, (isOn: boolean) => void]];
  act(() => change(false));
  await act(() => jest.advanceTimersByTimeAsync(8000));
  expect(screen.getByText('2')).toBeTruthy();
  jest.useRealTimers();
});

it('adds bottom padding and centres the empty state', () => {
  const spaces = { paddingVertical: 10, moreSpace: 20, withBottomSpace: true };
  const getContentStyle = () => StyleSheet.flatten(getList().props.contentContainerStyle);
  const { rerender } = show(<List data={[1]} renderItem={renderItem} {...spaces} />);
  expect(getContentStyle()).toMatchObject({ paddingBottom: 30 });
  expect(getContentStyle()).not.toHaveProperty('flexGrow');
  rerender(<List data={[]} renderItem={renderItem} />);
  expect(getContentStyle()).toMatchObject({ flexGrow: 1 });
});

const showSlides = (currentIndex: number) => {
  const [setCurrentIndex, scrollToSlide] = [jest.fn(), jest.fn()];
  show(
    <SwiperFlatList
      slides={[1, 2, 3]}
      renderItem={renderItem}
      snapToInterval={300}
      currentIndex={currentIndex}
      setCurrentIndex={setCurrentIndex}
      scrollToSlide={scrollToSlide}
    />,
  );
  return { setCurrentIndex, scrollToSlide };
};

it("keeps the current slide if a browser reports the list's last scroll when another screen covers it", () => {
  const { setCurrentIndex } = showSlides(2);
  const swipeTo = (x: number, width: number) => {
    const nativeEvent = {
      contentOffset: { x },
      contentSize: { width: 3 * width },
      layoutMeasurement: { width },
    };
    fireEvent(getList(), 'scrollBeginDrag', { nativeEvent });
    fireEvent.scroll(getList(), { nativeEvent });
  };
  swipeTo(300, 300);
  swipeTo(0, 0);
  expect(setCurrentIndex.mock.calls).toEqual([[1]]);
});

it("retries scrolling to a slide that isn't laid out", () => {
  jest.useFakeTimers();
  const { scrollToSlide } = showSlides(0);
  getList().props.onScrollToIndexFailed({ index: 1 });
  expect(scrollToSlide).not.toHaveBeenCalled();
  jest.runAllTimers();
  expect(scrollToSlide).toHaveBeenCalledWith(1);
});
