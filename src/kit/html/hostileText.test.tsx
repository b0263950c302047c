/*
 * Renders extreme or malformed HTML through the whole view and checks that readable text survives.
 * Most cases include a piece of text that reads exactly "text", whose flattened style is compared
 * with that of a plain paragraph. Others check time limits, the cap on embedded players and pages,
 * and what a list shows.
 */
import { screen } from '@testing-library/react-native';
import { StyleSheet, type TextStyle } from 'react-native';

import { VideoPlayer } from '#/kit/media/VideoPlayer';
import { show } from '../../../tests/unit/show';

import { HTMLView } from './HTMLView';

// The string mocks render as plain host elements, so no native web view or video module is needed.
jest.mock('#/kit/web/FramePage', () => ({ FramePage: 'FramePage' }));
// This promise stays pending, so nothing that waits for audio goes on during a test.
jest.mock('#/platform/audio', () => ({ audio: { enable: () => new Promise(() => {}) } }));
jest.mock('#/platform/video', () => ({ Video: 'Video' }));
jest.mock('#/platform/webView', () => ({ WebView: 'WebView' }));

/**
 * The lookup throws unless exactly one element reads "text", so each call is also a check that the
 * text is shown.
 */
const showHtml = (html: string, isLarge = false): TextStyle => {
  show(<HTMLView html={html} useBaseFontTextLarge={isLarge} />);
  return StyleSheet.flatten(screen.getByText('text').props.style);
};

const PLAIN = showHtml('<p>text</p>');

// Each of these values must be dropped entirely. In the last case, 308 nines still form a finite
// number, which becomes infinite only when multiplied by the font size.
it.each([
  ['a name that every object knows', '<p style="__proto__: x; constructor: x">text</p>'],
  ['a unit that every object knows', '<p style="font-size: 5constructor">text</p>'],
  ['an element that every object knows', '<p><constructor>text</constructor></p>'],
  ['a size without end', `<p style="font-size: ${'9'.repeat(400)}px; line-height: 1e999">text</p>`],
  ['a size below nothing', '<p style="font-size: -5px; line-height: -2">text</p>'],
  ['an endless size in parts', `<p style="letter-spacing: ${'9'.repeat(308)}em">text</p>`],
])('renders text with %s normally', (_, html) => {
  expect(showHtml(html)).toEqual(PLAIN);
});

it('gives a line its height even inside zero-sized text', () => {
  const html = '<p style="font-size: 0"><span style="font-size: 10px">text</span></p>';
  // The comparison ignores undefined properties, so a line height that is present but undefined
  // passes too.
  expect(showHtml(html, true)).toEqual({ fontSize: 10 });
});

// Rendering descends by recursion, so nesting of this depth could exhaust the call stack if it
// weren't limited. The second text adds closing tags that don't match and a paragraph after them.
it.each(['<b>', '<div>', '<ul><li>'])('keeps the text inside deeply nested %s', tags => {
  showHtml(`${tags.repeat(10_000)}text`);
  showHtml(`${tags.repeat(10_000)}</b></div></ul><p>text</p>`);
});

it('parses long malformed input as fast as other long text', () => {
  const start = performance.now();
  showHtml(`<p style="${'a:b;'.repeat(50_000)}">text</p>${'<video x '.repeat(20_000)}`);
  // Both used to take seconds, when the input was rescanned for every character.
  expect(performance.now() - start).toBeLessThan(2000);
});

it.each([
  '<p style="font-size: 0">text</p>',
  '<p><span style="font-size: 0%">text</span></p>',
  '<div style="font-size: 0px"><p style="font-size: 2em">text</p></div>',
])('never sets a font size of 0, which crashes Android: %s', html => {
  expect(showHtml(html).fontSize).toBeGreaterThan(0);
});

// Passing this many items as arguments of one call, as in push(...items), can overflow the stack.
it.each([
  ['line breaks', `<p>text</p><p>${'<br>'.repeat(150_000)}end</p>`],
  ['classes', `<p class="${'a '.repeat(300_000)}">text</p>`],
  [
    'emoticon code points',
    `<p>text</p><span class="fr-emoticon" style="background: url(//a.example/ajax/libs/emojione/2.0.1/assets/svg/${'1-'.repeat(300_000)}1.svg)"></span>`,
  ],
])('renders a text with a huge number of %s', (_, html) => {
  expect(() => showHtml(html)).not.toThrow();
});

it('limits the web views of one text, and shows further tables as plain rows', () => {
  showHtml(
    `${'<table></table>'.repeat(300)}<table><tr><td>a</td><td>b</td></tr><tr><th>text</th></tr></table>`,
  );
  // Empty tables have no cell to be named after, so they carry the general label.
  expect(screen.getAllByLabelText('Information')).toHaveLength(20);
  expect(screen.getByText('a b')).toBeTruthy();
});

it('limits the frames of one text, and shows further ones as links', () => {
  const frame = '<iframe title="Film" src="https://a.example/film"></iframe>';
  // Of 22 frames, 20 are embedded and 2 become links. The one with a script address must not even
  // leave a link.
  showHtml(`<p>text</p>${frame.repeat(22)}<iframe title="Trap" src="javascript:bad()"></iframe>`);
  expect(screen.getAllByLabelText('Film')).toHaveLength(20);
  expect(screen.getAllByRole('link', { name: 'Film' })).toHaveLength(2);
  expect(screen.queryByText('Trap')).toBeNull();
});

it('limits the videos of one text in the same way', () => {
  const video = '<video title="Clip"><source src="https://a.example/clip.mp4"></video>';
  showHtml(`<p>text</p>${video.repeat(22)}`);
  expect(screen.UNSAFE_getAllByType(VideoPlayer)).toHaveLength(20);
  expect(screen.getAllByRole('link', { name: 'Clip' })).toHaveLength(2);
});

it('keeps loose text in a list, and hides a script there', () => {
  showHtml('<ul>loose<li>text</li><script>bad()</script></ul>');
  expect(screen.getByText('loose')).toBeTruthy();
  expect(screen.queryByText('bad()')).toBeNull();
  // The loose text gets no bullet, because it isn't an item.
  expect(screen.getAllByTestId('bullet')).toHaveLength(1);
});
