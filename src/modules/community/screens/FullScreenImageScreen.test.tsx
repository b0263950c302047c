/*
 * Checks the size, loading states, paging and closing of the full-screen image viewer. Most tests
 * render the screen alone with a made-up route. The last one puts it into a real stack, because
 * the swipe that closes it belongs to the navigator. Layout and gesture events are fired by hand,
 * as nothing is measured or touched in the test renderer.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { ActivityIndicator, Image, StyleSheet, View } from 'react-native';
import { PanGestureHandler } from 'react-native-gesture-handler';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import type { ScreenProps } from '#/core/navigation/routeConfig';
import type { RootParams } from '#/core/navigation/routes';

import { layOutWindow } from '../../../../tests/unit/layOutWindow';
import { show } from '../../../../tests/unit/show';
import { simulateRow } from '../../../../tests/unit/simulateRow';
import { communityRoutes } from '../routes';
import { FullScreenImageScreen } from './FullScreenImageScreen';

/**
 * `navigation` is left out, so tests that use this helper must not zoom: a zoomed slide calls
 * `navigation.setOptions`. The ids are the indexes and start at 0.
 */
const showImage = (...urls: string[]) => {
  const params = { attachments: urls.map((fullSizeUrl, id) => ({ id, fullSizeUrl })) };
  show(<FullScreenImageScreen {...({ route: { params } } as ScreenProps<'FullScreenImage'>)} />);
};

it('fits the image into the space that the system leaves, and lets Android keep its details', () => {
  showImage('https://example.com/photo.jpg');
  const layout = { x: 0, y: 0, width: 360, height: 700 };
  // Reaches the page's `onLayout`, from which the slides get their size.
  fireEvent(screen.UNSAFE_getAllByType(View)[0]!, 'layout', { nativeEvent: { layout } });
  const { style, ...props } = screen.UNSAFE_getByType(Image).props;
  expect(StyleSheet.flatten(style)).toMatchObject({ width: 360, height: 700 });
  expect(props).toMatchObject({ resizeMethod: 'resize', resizeMultiplier: 2 });
});

it('shows a loader until the image has loaded, and a message when it cannot', () => {
  showImage('https://example.com/photo.jpg');
  const countLoaders = () => screen.UNSAFE_queryAllByType(ActivityIndicator).length;
  expect(countLoaders()).toBe(1);
  fireEvent(screen.UNSAFE_getByType(Image), 'load');
  expect(countLoaders()).toBe(0);
  // The image stays mounted after it has loaded, so a later error still replaces it with the
  // message.
  fireEvent(screen.UNSAFE_getByType(Image), 'error');
  expect(screen.getByText(/Something went wrong/)).toBeOnTheScreen();

  showImage('');
  expect(countLoaders()).toBe(0);
  expect(screen.getByText(/Something went wrong/)).toBeOnTheScreen();
});

it('stays at an image when the phone is turned', () => {
  jest.useFakeTimers();
  showImage('1.jpg', '2.jpg', '3.jpg');
  const turn = (width: number, height: number) => {
    const layout = { x: 0, y: 0, width, height };
    fireEvent(screen.UNSAFE_getAllByType(View)[0]!, 'layout', { nativeEvent: { layout } });
    // Three images make the row three times as wide as the window: 1170 for a width of 390.
    return simulateRow(width, 3 * width);
  };
  const row = turn(390, 844);
  row.drag(100);
  // The release has to settle on the second image, at 390, for the scroll below to end on the
  // third, at 780.
  row.release(1);
  // As screen readers do.
  row.scrollBy(390);
  row.rest();
  expect(row.getOffset()).toBe(2 * 390);
  // The list gets its new width before the screen does.
  row.layOut(844, 3 * 390);
  // The third image now begins at 2 * 844 = 1688. The old offset of 780 would show parts of the
  // first and second.
  expect(turn(844, 390).getOffset()).toBe(2 * 844);
});

it('covers an iPhone, and closes by a swipe down from anywhere unless it is zoomed', async () => {
  jest.useFakeTimers();
  const Stack = createStackNavigator<RootParams>();
  const params = { attachments: [{ id: 1, fullSizeUrl: 'https://example.com/photo.jpg' }] };
  const frame = { x: 0, y: 0, width: 390, height: 844 };
  const insets = { top: 59, left: 0, right: 0, bottom: 34 };
  show(
    <SafeAreaProvider initialMetrics={{ frame, insets }}>
      <NavigationContainer initialState={{ routes: [{ name: 'Main' }, { name: 'FullScreenImage', params }] }}>
        <Stack.Navigator>
          <Stack.Screen name="Main" component={View} />
          <Stack.Screen name="FullScreenImage" {...communityRoutes.FullScreenImage} />
        </Stack.Navigator>
      </NavigationContainer>
    </SafeAreaProvider>,
  );
  const findBoxes = await layOutWindow(frame.width, frame.height, insets);
  // With a top inset of 59, a top of 0 means that the image is not pushed down by it.
  expect(Math.round(findBoxes(({ type }) => type === 'Image')[0]!.top)).toBe(0);

  // Looked up anew on each call, since the props change with the zoom. The last handler belongs to
  // the upper of the two routes.
  const getSwipe = () => screen.UNSAFE_getAllByType(PanGestureHandler).at(-1)!.props;
  expect(getSwipe()).toMatchObject({ enabled: true, activeOffsetY: 5 });
  // A negative `hitSlop` shrinks the touch area, so a bottom of 0 or more lets the swipe begin
  // anywhere down the screen.
  expect(Object(getSwipe().hitSlop).bottom).toBeGreaterThanOrEqual(0);
  const pinch = (...scales: number[]) =>
    act(() => {
      fireGestureHandler(
        getByGestureTestId('pinch'),
        scales.map(scale => ({ scale })),
      );
      // Finishes the zoom animation inside `act`, so that the state it leads to is rendered before
      // the checks.
      jest.runAllTimers();
    });
  pinch(1, 2);
  expect(getSwipe().enabled).toBe(false);
  // Halving a zoom of 2 gives 1, which no longer counts as zoomed, so the swipe has to work again.
  pinch(1, 0.5);
  expect(getSwipe().enabled).toBe(true);
});
