import { act, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Text } from 'react-native';

import { device } from '#/platform/device';
import type { WebViewHandle } from '#/platform/webView/types';

import { AppWebView } from './AppWebView';

it.each([
  ['https://a.example/film.MP4?size=1', true],
  ['https://a.example/lesson?file=film.mp4', false],
])('%s: has no spinner where it would stay forever', (uri, isMedia) => {
  const view = createRef<WebViewHandle>();
  render(
    <AppWebView ref={view} source={{ uri }} startInLoadingState renderLoading={() => <Text>Loading</Text>} />,
  );
  const expected = isMedia && device.system === 'ios' ? 0 : 1;
  expect(screen.queryAllByText('Loading')).toHaveLength(expected);
  act(() => view.current?.reload());
  expect(screen.queryAllByText('Loading')).toHaveLength(expected);
});
