import { screen } from '@testing-library/react-native';

import { show } from '../../../../tests/unit/show';

import { BlankText } from './BlankText';

jest.mock('#/platform/audio', () => ({ audio: { enable: () => new Promise(() => {}) } }));
jest.mock('#/platform/video', () => ({ Video: 'Video' }));
jest.mock('#/platform/webView', () => ({ WebView: 'WebView' }));

it('is read piece by piece, not word by word, except for links', () => {
  const pieces = [
    '<p>The capital',
    ' of&nbsp;Norway</p><p>is <b>not</b>',
    '</p><p>on <a href="//a.example">this map</a></p>',
  ];
  show(<BlankText pieces={pieces} renderBlank={() => null} />);
  expect(screen.getAllByLabelText(/./).map(({ props }) => props.accessibilityLabel)).toEqual([
    'The capital',
    'of Norway is not',
  ]);
  const isRead = (text: RegExp) => screen.queryByText(text, { includeHiddenElements: false }) !== null;
  expect([/The/, /capital/, /Norway/, /not/, /this map/].map(isRead)).toEqual([
    true,
    false,
    true,
    false,
    true,
  ]);
});
