import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions, StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { Header } from '#/kit/headers/Header';
import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';

import { UncoveredArea } from './UncoveredArea';

const UPRIGHT = { width: 360, height: 800, scale: 3, fontScale: 1 };
const TURNED = { ...UPRIGHT, width: 800, height: 360 };
const LOWER_HALF = { ...UPRIGHT, height: 390 };

const metricsWith = (top: number) => ({
  frame: { x: 0, y: 0, width: 360, height: 800 },
  insets: { top, right: 0, bottom: 24, left: 0 },
});

it('leaves the room above headers that the status bar needs now', () => {
  Dimensions.set({ window: UPRIGHT, screen: UPRIGHT });
  render(
    <SafeAreaProvider initialMetrics={metricsWith(50)}>
      <UncoveredArea>
        <Header />
        <StatusBarSpacer />
      </UncoveredArea>
    </SafeAreaProvider>,
  );
  const heights = () =>
    [Header, StatusBarSpacer].map(type => {
      const [bar] = screen.UNSAFE_getByType<object>(type).findAllByType(View);
      return StyleSheet.flatten(bar?.props.style).height;
    });
  const change = (top: number, window: typeof UPRIGHT, display = window) => {
    act(() => Dimensions.set({ window, screen: display }));
    screen.UNSAFE_root.findAll(({ type, props }) => typeof type === 'string' && props.onInsetsChange).forEach(
      provider => fireEvent(provider, 'insetsChange', { nativeEvent: metricsWith(top) }),
    );
    return heights();
  };

  // A phone with a camera hole, launched in portrait.
  expect(heights()).toEqual([56 + 50, 50]);
  expect(change(24, TURNED)).toEqual([48 + 24, 24]);
  // Hidden by a video.
  expect(change(0, TURNED)).toEqual([48 + 24, 24]);
  expect(change(0, LOWER_HALF, UPRIGHT)).toEqual([56, 0]);
});
