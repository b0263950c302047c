import type { LongPressGesture } from 'react-native-gesture-handler';
import { getByGestureTestId } from 'react-native-gesture-handler/jest-utils';

import { show } from '../../../../tests/unit/show';
import { ZoomableImage } from './ZoomableImage';

it('takes presses of any length', () => {
  show(<ZoomableImage source={{ uri: 'a.png' }} size={{ width: 300, height: 200 }} label="Map" />);
  // Once the zoom's own long press starts, it cancels the one on the image.
  const { minDurationMs } = (getByGestureTestId('longPress') as LongPressGesture).config;
  expect(minDurationMs).toBeGreaterThan(60_000);
});
