import { fireEvent, screen } from '@testing-library/react-native';
import { Image, StyleSheet, View } from 'react-native';

import type { ScreenProps } from '#/core/navigation/routeConfig';

import { show } from '../../../../tests/unit/show';
import { FullScreenImageScreen } from './FullScreenImageScreen';

it('fits the image into the space that the system leaves', () => {
  const params = { attachments: [{ id: 1, fullSizeUrl: 'https://example.com/photo.jpg' }] };
  show(<FullScreenImageScreen {...({ route: { params } } as ScreenProps<'FullScreenImage'>)} />);
  const layout = { x: 0, y: 0, width: 360, height: 700 };
  fireEvent(screen.UNSAFE_getAllByType(View)[0]!, 'layout', { nativeEvent: { layout } });
  expect(StyleSheet.flatten(screen.UNSAFE_getByType(Image).props.style)).toMatchObject({
    width: 360,
    height: 700,
  });
});
