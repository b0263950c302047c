import { act, fireEvent, screen } from '@testing-library/react-native';
import { Image, StyleSheet, type TextStyle } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { FILE_SYSTEM_PATH } from '#/core/media/fileUtils';
import { storeFile } from '#/core/media/mediaActions';
import { LinkService } from '#/core/services/LinkService';
import { ToastService } from '#/core/services/ToastService';
import { storeConnectionState } from '#/core/store/connection';
import { fontsScales } from '#/kit/theme/fontsScales';

import { show, store } from '../../../tests/unit/show';

import { HTMLView, type HTMLViewProps } from './HTMLView';

jest.mock('#/platform/audio', () => ({ audio: { enable: () => new Promise(() => {}) } }));
jest.mock('#/platform/video', () => ({ Video: 'Video' }));
jest.mock('#/platform/webView', () => ({ WebView: 'WebView' }));

const showHtml = (html: string, props: Partial<HTMLViewProps> = {}) =>
  show(<HTMLView html={html} {...props} />);

const styleOf = (text: string): TextStyle => StyleSheet.flatten(screen.getByText(text).props.style);

const getPages = (): string[] =>
  screen.UNSAFE_queryAllByType('WebView' as never).map(({ props }) => props.source.html);

describe('texts', () => {
  it('keep their order and emphasis, and collapse white space as a browser does', () => {
    showHtml(`<p>
      A <strong>bold <em>word</em></strong>,<br>
      a&nbsp;&lt;tag&gt; <span class="fr-text-uppercase">and <i>more</i></span> </p> <p><br></p>`);
    expect(screen.getByText('A bold word,\na\u00a0<tag> AND MORE')).toBeTruthy();
    expect(styleOf('bold word').fontWeight).toBe('700');
    expect(screen.getByText('\u00a0', { includeHiddenElements: true })).toBeTruthy();
  });

  it('inherit the surrounding and base styles', () => {
    showHtml(
      '<div style="color: red; font-size: 20px">a <span style="font-size: 1.5em">b</span><p>c</p></div>',
    );
    expect(styleOf('a b')).toMatchObject({ color: 'red', fontSize: 20 });
    expect(styleOf('b').fontSize).toBe(30);
    expect(styleOf('c')).toMatchObject({ color: 'red', fontSize: 20, marginTop: 8 });

    const base = { fontSize: 40, fontWeight: '300' } as const;
    showHtml('large', { baseFontStyle: base, useBaseFontTextLarge: true, useBaseFontTextBold: true });
    expect(styleOf('large')).toMatchObject({ ...fontsScales.l, fontWeight: '700' });
  });

  it.each<[css: string, props: Partial<HTMLViewProps>, expected: TextStyle]>([
    ['text-align: center', {}, { textAlign: 'center' }],
    ['TEXT-ALIGN : END !important', {}, { textAlign: 'left' }],
    ['color: #123456; font-family: Comic', {}, { color: '#123456', fontFamily: undefined }],
    ['color: #123456', { ignoredStyles: ['color'] }, { color: '#32325d' }],
    ['color: windowtext; font-weight: 600', {}, { color: '#32325d', fontWeight: '700' }],
  ])('apply the allowed parts of "%s"', (css, props, expected) => {
    showHtml(`<p style="${css}">text</p>`, props);
    expect({ fontFamily: undefined, ...styleOf('text') }).toMatchObject(expected);
  });

  it('distinguish superscripts and subscripts', () => {
    showHtml('<p>30 m<sup>2</sup> of H<sub>2</sub>O, the 1<sup>st</sup></p>');
    expect(screen.getByText('30 m² of H₂O, the 1st')).toBeTruthy();
  });

  it('mark headings for screen readers', () => {
    showHtml('<h2>Before you measure</h2><p>Ask</p>');
    expect(screen.getAllByRole('heading')).toEqual([screen.getByText('Before you measure')]);
  });

  it('keep the lines of preformatted text', () => {
    showHtml('<pre class="x">\na  b\n  c</pre>');
    expect(styleOf('a  b\n  c')).toMatchObject({ fontSize: 13, color: '#212529' });
  });

  it('show emoticons as characters, and drop those whose image is unknown', () => {
    const emoticon = (path: string) =>
      `<span class="fr-emoticon" style="background: url(&quot;https://cdn.example/${path}&quot;);">&nbsp;</span>`;
    showHtml(
      `<p>a${emoticon('ajax/libs/emojione/2.0.1/assets/svg/1f600.svg')}b${emoticon('other.svg')}c</p>`,
    );
    expect(screen.getByText('a\u{1F600}\uFE0Fbc')).toBeTruthy();
  });
});

describe('links', () => {
  it('open externally, but never run a script or open a file', () => {
    const openUrl = jest.spyOn(LinkService, 'openUrl').mockReturnValue();
    const showError = jest.spyOn(ToastService, 'showError').mockReturnValue();
    const refused = [
      'javascript:alert(1)',
      ' JavaScript:x',
      'java&#10;script:x',
      'data:text/html,x',
      'vbscript:x',
      'file:///x',
    ];
    showHtml(
      `<a class="fr-file" href="https://a.example/?b&amp;c">file</a>${refused.map(url => `<a href="${url}">no</a>`).join(' ')}`,
    );

    screen.getAllByText('no').forEach(link => fireEvent.press(link));
    expect(openUrl).not.toHaveBeenCalled();
    expect(showError.mock.calls).toEqual(refused.map(() => [i18n.t('invalid_link')]));

    fireEvent.press(screen.getByText('file'));
    expect(openUrl).toHaveBeenCalledWith('https://a.example/?b&c');
    expect(screen.getByText(/^file 📎/)).toBeTruthy();
  });

  it('pass a long press on, also from a picture', () => {
    const onLongPressLink = jest.fn();
    showHtml(
      '<p><a href="https://a.example">a <b>page</b></a> <a href="//b.example"><img src="//c.example"></a>',
      {
        onLongPressLink,
      },
    );
    fireEvent(screen.getByText('page'), 'longPress');
    fireEvent(screen.getByRole('button'), 'longPress');
    expect(onLongPressLink).toHaveBeenCalledTimes(2);
  });

  it('are plain text if they lead to a place in the text', () => {
    showHtml('<p>a <a href="#note">note</a></p>');
    expect(screen.getByText('a note').props.children).toBe('a note');
  });
});

it('trims the URLs of images, links and tables, and adds a missing scheme', () => {
  const open = jest.spyOn(LinkService, 'openUrl').mockReturnValue();
  const picture = '<img src=" http://a.example/b.png " style="width: 10px; height: 10px">';
  showHtml(`${picture}<p><a href="//a.example">a page</a></p><table><tr><td>${picture}</td></tr></table>`);
  expect(screen.UNSAFE_getByType(Image).props.source).toEqual({ uri: 'https://a.example/b.png' });
  fireEvent.press(screen.getByText('a page'));
  expect(open).toHaveBeenCalledWith('https://a.example');
  expect(getPages()[0]).toContain('src="https://a.example/b.png"');
});

describe('lists', () => {
  it('are no silent stops for screen readers, and neither are empty lines', () => {
    showHtml('<p><br></p><ul><li>a</li></ul><p>&nbsp;</p><ol><li>b</li></ol>');
    const texts = screen.getAllByText(/^/, { includeHiddenElements: false });
    expect(texts.map(({ props }) => props.children)).toEqual(['a', '1.', 'b']);
  });

  it("number the items, and use the list's bullet style", () => {
    showHtml(`<ol><li><p>a</p></li><li>b<ul style="list-style-type: square;"><li>c</li></ul></li><li>d</li></ol>
      <ul style="list-style-type: circle"><li>e</li></ul><ul><li>f</li></ul>`);
    expect(screen.getAllByText(/^\d\.$/).map(({ props }) => props.children)).toEqual(['1.', '2.', '3.']);
    const bullets = screen.getAllByTestId('bullet').map(({ props }) => props.style);
    expect(bullets).toEqual([
      { width: 5, height: 5, backgroundColor: '#32325d' },
      { width: 5, height: 5, borderRadius: 5, borderWidth: 1, borderColor: '#32325d' },
      { width: 5, height: 5, borderRadius: 5, backgroundColor: '#32325d' },
    ]);
  });
});

describe('media', () => {
  it.each([
    [false, { width: 300, height: 168.75 }],
    [true, { width: 255, height: 143.4375 }],
  ])('size a video to its share of the width (in a question: %s)', (isStepScreen, size) => {
    const { UNSAFE_getByProps } = showHtml('<p><video src="https://a.example/b.mp4" width="900" /></p>', {
      mediaMaxWidth: 300,
      isStepScreen,
    });
    expect(
      UNSAFE_getByProps({ uri: 'https://a.example/b.mp4', containerStyle: undefined }).parent?.props.style,
    ).toEqual(expect.arrayContaining([size]));
  });
});

describe('images', () => {
  const DATA = 'data:image/png;base64,AAAA';
  const getImage = () => screen.UNSAFE_queryByType(Image);
  const getSize = () => StyleSheet.flatten(getImage()?.props.style);

  it('take their size when they load', () => {
    showHtml(`<p><img src="${DATA}" alt="Boot"></p>`, { mediaMaxWidth: 300 });
    expect(getSize()).toMatchObject({ width: 300, height: 100 });
    fireEvent(getImage()!, 'load', { nativeEvent: { source: { uri: DATA, width: 80, height: 40 } } });
    expect(getSize()).toMatchObject({ width: 80, aspectRatio: 2 });
  });

  it('that fail to load are replaced by their description until the connection returns', () => {
    showHtml(`<p><img src="${DATA}" alt="Boot"></p>`);
    fireEvent(getImage()!, 'error', { nativeEvent: {} });
    expect(getImage()).toBeNull();
    expect(screen.getByText('Boot')).toBeTruthy();
    for (const isConnected of [false, true]) {
      act(() => void store.dispatch(storeConnectionState(isConnected)));
    }
    expect(getImage()?.props.source).toEqual({ uri: DATA });

    showHtml('<p><img src="boot.png" alt="No address"></p>');
    expect(getImage()).toBeNull();
    expect(screen.getByText('No address')).toBeTruthy();
  });

  it.each([
    ['//a.example/boot.png?key=1', `${FILE_SYSTEM_PATH}images/step/boot.png`],
    ['https://a.example/image?id=2', 'https://a.example/image?id=2'],
  ])('show the file that was downloaded with a step, unless the query chooses the image: %s', (src, uri) => {
    for (const url of ['https://a.example/boot.png', 'https://a.example/image'])
      store.dispatch(storeFile('images', 'step', url, 'images/step/boot.png'));
    showHtml(`<img src="${src}">`);
    expect(getImage()?.props.source).toEqual({ uri });
  });
});

describe('tables', () => {
  it('render in a web view, with nested tables and the original text', () => {
    showHtml(`<table><tr><td>it's &lt;b&gt; &amp;amp;</td><td><table><tr><td>inner</td></tr></table></td><td>end</td></tr></table>
      <p>between</p><TABLE><tr><td><pre>second</pre></td></tr></TABLE>`);
    const [first, second, ...others] = getPages();
    expect(others).toEqual([]);
    expect(first).toContain(
      '<div class="fr-view"><table><tr><td>it&#39;s &lt;b&gt; &amp;amp;</td>' +
        '<td><table><tr><td>inner</td></tr></table></td><td>end</td></tr></table></div>',
    );
    expect(second).toContain('<td><pre>second</pre></td>');
    expect(screen.getByText('between')).toBeTruthy();
  });

  it("never run a learner's scripts", () => {
    showHtml(`<table onclick="x()"><tr><td style="color: red" ONLOAD=x>kept<script>bad()</script>
      <img src="a.png" onerror="bad()"><iframe src="bad"></iframe><object data="bad"></object><embed src="bad">
      <form action="bad"></form><meta http-equiv="refresh" content="bad"><base href="bad">
      <a href="java&#9;script:bad()">a</a><a href="data:text/html,bad">b</a><a href="https://a.example">c</a>
      <svg><a xlink:href="javascript:bad()"></a></svg><noscript title="</noscript><img src=bad onerror=bad()>"></noscript>
      </td></tr></table>`);
    const content = getPages()[0]?.split('<div class="fr-view">')[1]?.split('<script>')[0] ?? '';
    expect(content).toContain('<td style="color: red">kept');
    expect(content).toContain('<a>a</a><a>b</a><a href="https://a.example">c</a>');
    expect(content).not.toMatch(
      /<(?:script|iframe|object|embed|form|meta|base)\b|\son\w+="|script:|<img src=bad/i,
    );
  });
});
