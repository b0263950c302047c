import type { LongPressGesture } from 'react-native-gesture-handler';
import { getByGestureTestId } from 'react-native-gesture-handler/jest-utils';

import { layOutWindow } from '../../../../tests/unit/layOutWindow';
import { show } from '../../../../tests/unit/show';
import { ZoomableImage } from './ZoomableImage';

it('stays sharp when zoomed, and takes presses of any length', async () => {
  show(<ZoomableImage source={{ uri: 'a.png' }} size={{ width: 300, height: 200 }} label="Map" />);
  // The image is laid out at its zoomed size around the same centre.
  const find = await layOutWindow(390, 844);
  expect(find(({ props }) => props.accessibilityLabel === 'Map')).toEqual([{ top: 0, bottom: 200 }]);
  expect(find(({ props }) => props.resizeMethod === 'resize')).toEqual([{ top: -100, bottom: 300 }]);

  // Once the zoom's own long press starts, it cancels the one on the image.
  const { minDurationMs } = (getByGestureTestId('longPress') as LongPressGesture).config;
  expect(minDurationMs).toBeGreaterThan(60_000);
});
