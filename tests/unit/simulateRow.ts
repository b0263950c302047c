import { act, screen } from '@testing-library/react-native';
import { I18nManager, PixelRatio, Platform, ScrollView } from 'react-native';

const HEIGHT = 500;

/**
 * Simulates the native side of the first horizontal list on the screen: its scroll position, how it snaps, and the order
 * of its events. Widths are in points.
 */
export function simulateRow(listWidth: number, contentWidth: number) {
  const isAndroid = Platform.OS === 'android';
  const row = screen.UNSAFE_getAllByType(ScrollView).find(({ props }) => props.horizontal)!;
  const density = isAndroid ? PixelRatio.get() : 1;
  const size = { list: 0, content: 0 };
  let left = 0;
  let commands: (() => void)[] = [];

  const toStart = (x: number) => (I18nManager.isRTL ? size.content - size.list - x : x);
  const send = (name: string) =>
    act(() => {
      const nativeEvent = {
        contentOffset: { x: left, y: 0 },
        contentSize: { width: size.content, height: HEIGHT },
        layoutMeasurement: { width: size.list, height: HEIGHT },
      };
      row.props[name]?.({ nativeEvent, timeStamp: 0 });
    });
  const moveTo = (x: number) => {
    const next = Math.min(Math.max(Math.round(x * density) / density, 0), size.content - size.list);
    if (next === left) return;
    left = next;
    send('onScroll');
  };
  row.instance.scrollTo.mockImplementation(({ x }: { x: number }) => {
    commands.push(() => {
      const last = left;
      moveTo(x);
      // iPhones send this after any scroll by code.
      if (!isAndroid && left !== last) send('onMomentumScrollEnd');
    });
  });
  const runCommands = () => {
    const pending = commands;
    commands = [];
    for (const run of pending) run();
  };

  /** Changes the sizes before JavaScript has run. */
  const mount = (list: number, content: number) => {
    const { list: lastList, content: lastContent } = size;
    Object.assign(size, { list, content });
    // From right to left, iPhones keep the distance from the list's right edge to the content's, and Android the one
    // from its left edge.
    const moved = isAndroid ? content - lastContent : content - list - (lastContent - lastList);
    moveTo(left + (I18nManager.isRTL ? moved : 0));
  };
  const layOut = (list: number, content: number) => {
    const layout = { x: 0, y: 0, width: list, height: HEIGHT };
    act(() => {
      row.props.onLayout({ nativeEvent: { layout } });
      if (content !== size.content) row.props.onContentSizeChange(content, HEIGHT);
    });
    // Android runs pending commands before it mounts a new layout, but keeps them for a view that has none.
    if (isAndroid && size.content) runCommands();
    mount(list, content);
    runCommands();
  };

  /** Where a row stops that is let go at an offset, moving forwards (1) or back (-1). */
  const snap = (offset: number, direction: number) => {
    const { snapToInterval, snapToOffsets } = row.props;
    const turn = direction > 0 ? Math.ceil : Math.floor;
    if (!isAndroid) return turn(offset / snapToInterval) * snapToInterval;
    const interval = Math.trunc(snapToInterval * density);
    const pixels = offset * density;
    if (!snapToOffsets) return (turn(pixels / interval) * interval) / density;
    const stops = (snapToOffsets as number[]).map(stop => Math.trunc(stop * density));
    const stop = direction > 0 ? stops.find(at => at >= pixels) : stops.findLast(at => at <= pixels);
    return (stop ?? 0) / density;
  };

  layOut(listWidth, contentWidth);
  return {
    layOut,
    getOffset: () => toStart(left),
    /** Runs timers, and the scrolls that they ask for. */
    rest() {
      for (let round = 0; round < 3; round++) {
        act(() => void jest.advanceTimersByTime(1000));
        runCommands();
      }
    },
    /** Scrolls without a finger, as screen readers do. */
    scrollBy: (distance: number) => moveTo(toStart(toStart(left) + distance)),
    drag(distance: number) {
      send('onScrollBeginDrag');
      moveTo(toStart(toStart(left) + distance / 2));
      moveTo(toStart(toStart(left) + distance / 2));
    },
    /** Lifts the finger. An iPhone's list that already rests on a slide has no momentum. */
    release(direction: number) {
      const target = snap(toStart(left), direction);
      send('onScrollEndDrag');
      if (!isAndroid && target === toStart(left)) return;
      send('onMomentumScrollBegin');
      moveTo((left + toStart(target)) / 2);
      moveTo(toStart(target));
      send('onMomentumScrollEnd');
    },
    /** Gives the list its new width, and the slides theirs once React has rendered them. */
    turn(list: number, content: number, render: () => void) {
      layOut(list, size.content);
      render();
      layOut(list, content);
    },
  };
}
