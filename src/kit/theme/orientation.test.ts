import { act, renderHook } from '@testing-library/react-native';
import { Dimensions } from 'react-native';

import { metrics } from './metrics';
import { useScreenOrientation } from './orientation';

const resize = (width: number) =>
  act(() => Dimensions.set({ window: { width, height: 900, scale: 1, fontScale: 1 } }));

it('updates a derived width when the window is resized without rotating', () => {
  resize(400);
  const { result } = renderHook(() => metrics.getMediaMaxWidth(useScreenOrientation()));
  resize(320);
  expect(result.current).toBe(320 - 2 * metrics.PAGE_PADDING);
});
