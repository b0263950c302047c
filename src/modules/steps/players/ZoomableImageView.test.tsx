import { act } from '@testing-library/react-native';
import { Image } from 'react-native';

import { layOutWindow } from '../../../../tests/unit/layOutWindow';
import { show } from '../../../../tests/unit/show';
import { ZoomableImageView } from './ZoomableImageView';

it('lays a picture out at its zoomed size, so that zooming shows more detail', async () => {
  jest.spyOn(Image, 'getSize').mockImplementation((_uri, succeed) => succeed?.(3900, 1000));
  show(<ZoomableImageView src="file:///plan.png" title="Plan" />);
  await act(async () => {});
  const find = await layOutWindow(390, 844);
  const [box] = find(({ props }) => props.accessibilityLabel === 'Plan');
  // It is shown 100 points high.
  expect(box && box.bottom - box.top).toBeCloseTo(200);
});
