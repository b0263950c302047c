import { fireEvent, screen } from '@testing-library/react-native';
import { ActivityIndicator, Image, StyleSheet, View } from 'react-native';

import type { ScreenProps } from '#/core/navigation/routeConfig';

import { show } from '../../../../tests/unit/show';
import { FullScreenImageScreen } from './FullScreenImageScreen';

const showImage = (fullSizeUrl: string) => {
  const params = { attachments: [{ id: 1, fullSizeUrl }] };
  show(<FullScreenImageScreen {...({ route: { params } } as ScreenProps<'FullScreenImage'>)} />);
};

it('fits the image into the space that the system leaves', () => {
  showImage('https://example.com/photo.jpg');
  const layout = { x: 0, y: 0, width: 360, height: 700 };
  fireEvent(screen.UNSAFE_getAllByType(View)[0]!, 'layout', { nativeEvent: { layout } });
  expect(StyleSheet.flatten(screen.UNSAFE_getByType(Image).props.style)).toMatchObject({
    width: 360,
    height: 700,
  });
});

it('shows a loader until the image has loaded, and a message when it cannot', () => {
  showImage('https://example.com/photo.jpg');
  const countLoaders = () => screen.UNSAFE_queryAllByType(ActivityIndicator).length;
  expect(countLoaders()).toBe(1);
  fireEvent(screen.UNSAFE_getByType(Image), 'load');
  expect(countLoaders()).toBe(0);
  fireEvent(screen.UNSAFE_getByType(Image), 'error');
  expect(screen.getByText(/Something went wrong/)).toBeOnTheScreen();

  showImage('');
  expect(countLoaders()).toBe(0);
  expect(screen.getByText(/Something went wrong/)).toBeOnTheScreen();
});
