import { screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { LinkService } from '#/core/services/LinkService';

import { show } from '../../../tests/unit/show';

import { HTMLView } from './HTMLView';

jest.mock('#/platform/audio', () => ({ audio: { enable: () => new Promise(() => {}) } }));
jest.mock('#/platform/video', () => ({ Video: 'Video' }));
jest.mock('#/platform/webView', () => ({ WebView: 'WebView' }));

const LARGE = 'style="font-size: 28px"';

it.each([
  [`<p>small <span ${LARGE}>large</span></p>`, 'small large', undefined],
  [`<p><span ${LARGE}>large <small>small</small></span></p>`, 'large small', 40],
  ['<p>small <small>smaller</small></p>', 'small smaller', 20],
  [`<p><span ${LARGE}>large</span><br>small</p>`, 'large\nsmall', undefined],
])('gives the parts of %s one line height', (html, text, lineHeight) => {
  show(<HTMLView html={html} baseFontStyle={{ fontSize: 14, lineHeight: 20 }} />);
  const [whole, ...parts] = screen.UNSAFE_root.findAll(
    ({ type, props }) => String(type) === 'Text' && props.style,
  ).map(({ props }) => StyleSheet.flatten(props.style).lineHeight);
  expect(screen.getByText(text)).toBeTruthy();
  expect(whole).toBe(lineHeight);
  expect(parts.filter(Boolean)).toEqual([]);
});

it('lets TalkBack press a link, which it does on the innermost text and not if the link is all there is', () => {
  const openUrl = jest.spyOn(LinkService, 'openUrl').mockReturnValue();
  show(<HTMLView html='<p><a href="https://a.example"><b>Sign <i>up</i></b></a></p>' />);
  screen.getByText('up').props.onPress();
  expect(openUrl).toHaveBeenCalledWith('https://a.example');
  expect(screen.getByText('Sign up\u200b').props.role).toBeUndefined();
});
