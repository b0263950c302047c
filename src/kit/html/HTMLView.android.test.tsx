import { screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';

import { LinkService } from '#/core/services/LinkService';

import { show } from '../../../tests/unit/show';

import { HTMLView } from './HTMLView';

jest.mock('#/platform/audio', () => ({ audio: { enable: () => new Promise(() => {}) } }));
jest.mock('#/platform/video', () => ({ Video: 'Video' }));
jest.mock('#/platform/webView', () => ({ WebView: 'WebView' }));

const LARGE = 'style="font-size: 28px"';
const SMILE =
  '<span class="fr-emoticon" style="background: url(//a.example/ajax/libs/emojione/2.0.1/assets/svg/1f600.svg)"></span>';

it.each([
  [`<p>small <span ${LARGE}>large</span></p>`, 'small large', undefined],
  [`<p><span ${LARGE}>large <small>small</small></span></p>`, 'large small', 40],
  ['<p>small <small>smaller</small></p>', 'small smaller', 20],
  [`<p><span ${LARGE}>large</span><br>small</p>`, 'large\nsmall', undefined],
  [`<p><span ${LARGE}>one</span><br><span ${LARGE}>two</span></p>`, 'one\ntwo', 40],
  ['<p>the 1<sup>st</sup> of May<br>2026</p>', 'the 1st of May\n2026', 20],
])('gives the parts of %s one line height', (html, text, lineHeight) => {
  show(<HTMLView html={html} baseFontStyle={{ fontSize: 14, lineHeight: 20 }} />);
  const [whole, ...parts] = screen.UNSAFE_root.findAll(
    ({ type, props }) => String(type) === 'Text' && props.style,
  ).map(({ props }) => StyleSheet.flatten(props.style).lineHeight);
  expect(screen.getByText(text)).toBeTruthy();
  expect(whole).toBe(lineHeight);
  expect(parts.filter(Boolean)).toEqual([]);
});

it('leaves room for the letters of a part that is higher than its line', () => {
  show(<HTMLView html='<p><span style="font-size: 25px; line-height: 1">large</span></p>' />);
  const { props } = screen.UNSAFE_getAllByType(Text)[0]!;
  expect(StyleSheet.flatten(props.style).paddingBottom).toBeCloseTo(3);
});

it('lets TalkBack press a link, which it does on the innermost text and not if the link is all there is', () => {
  const openUrl = jest.spyOn(LinkService, 'openUrl').mockReturnValue();
  show(<HTMLView html={`<p><a href="https://a.example"><b>Sign <i>up</i></b>${SMILE}</a></p>`} />);
  screen.getByText('up').props.onPress();
  screen.getByText('😀\ufe0f').props.onPress();
  expect(openUrl.mock.calls).toEqual([['https://a.example'], ['https://a.example']]);
  expect(screen.getByText('Sign up😀\ufe0f\u200b').props.role).toBeUndefined();
});
