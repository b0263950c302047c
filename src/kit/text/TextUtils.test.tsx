import { fireEvent, screen } from '@testing-library/react-native';
import { isValidElement } from 'react';
import { StyleSheet, Text } from 'react-native';

import { show } from '../../../tests/unit/show';

import { emojiUtils } from './emojiUtils';
import { TextUtils } from './TextUtils';
import { TextPart, ThemedText } from './ThemedText';

jest.mock('#/kit/html/HTMLView', () => ({ HTMLView: () => null }));

const getStyle = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style);

describe('ThemedText', () => {
  it('sets no font size for an unlisted size', () => {
    // @ts-expect-error The size is not one of the scale.
    show(<ThemedText size="huge">Title</ThemedText>);
    expect(getStyle('Title').fontSize).toBeUndefined();
  });

  it("applies the caller's style last and ignores the system font scale", () => {
    show(
      <ThemedText size="xl" underline style={[{ fontSize: 50 }, { color: 'red' }]}>
        Title
      </ThemedText>,
    );
    expect(getStyle('Title')).toMatchObject({
      fontSize: 50,
      lineHeight: 26.4,
      color: 'red',
      textDecorationLine: 'underline',
    });
    expect(screen.getByText('Title').props.allowFontScaling).toBe(false);
  });

  it('leaves the line height to the system on request', () => {
    show(<ThemedText useDefaultLineHeight>Line</ThemedText>);
    expect(getStyle('Line')).toMatchObject({ fontSize: 14, textAlign: 'left' });
    expect(getStyle('Line')).not.toHaveProperty('lineHeight');
  });
});

describe('runs in a message', () => {
  it('styles the text between two markers', () => {
    const text = `A ${TextUtils.wrapTextInBold('B')} C`;
    show(<Text>{TextUtils.formatBoldText(text)}</Text>);
    expect(['A ', 'B', ' C'].map(piece => getStyle(piece).fontWeight)).toEqual(['400', '700', '400']);
  });

  it('leaves alignment and line height to the whole text', () => {
    show(<Text>{TextUtils.formatBoldText(`Well ${TextUtils.wrapTextInBold('done')}`)}</Text>);
    expect(getStyle('done')).not.toHaveProperty('textAlign');
    expect(getStyle('done')).not.toHaveProperty('lineHeight');
  });

  it('colours the runs and, on request, the rest', () => {
    const text = `${TextUtils.wrapTextInColor('red')} rest`;
    show(<Text>{TextUtils.formatColorText(text, 'red')}</Text>);
    expect([getStyle('red').color, getStyle(' rest').color]).toEqual(['red', '#32325d']);
    show(<Text>{TextUtils.formatColorText(text, 'red', 'blue')}</Text>);
    expect(getStyle(' rest').color).toBe('blue');
  });

  it('reports which run was pressed', () => {
    const onPress = jest.fn();
    const text = `Accept the ${TextUtils.wrapCustomText('terms')} and ${TextUtils.wrapCustomText('policy')}`;
    show(<Text>{TextUtils.formatCustomText({ text, isBold: true, onPress })}</Text>);
    fireEvent.press(screen.getByText('policy'));
    fireEvent.press(screen.getByText('Accept the '));
    fireEvent(screen.getByText('terms'), 'keyDown', { key: 'Enter' });
    expect(onPress.mock.calls).toEqual([['policy'], ['terms']]);
  });
});

describe('renderQuestionBit', () => {
  const getPieces = (html: string) =>
    TextUtils.renderQuestionBit(html).map(element => {
      if (isValidElement<{ html?: string }>(element) && element.props.html) return element.props.html;
      return element.type === ThemedText ? ' ' : '\n';
    });

  it('wraps word by word and ends each line with a spacer', () => {
    expect(getPieces('<p class="x">Two words</p>')).toEqual(['Two\u00a0', 'words', '\n']);
    expect(getPieces('a  b<br/>c')).toEqual(['a\u00a0', ' ', 'b', '\n', 'c']);
    expect(getPieces('<p>the <b>bold one</b> whole</p>')).toEqual(['the <b>bold one</b> whole', '\n']);
  });
});

describe('codeToComponent', () => {
  it.each(['1f600', '2764', '1f1eb-1f1f7', '1f44d-1f3fb', '0023-20e3'])('renders %s as a character', code => {
    expect(emojiUtils.codeToComponent(code, 1).type).toBe(TextPart);
  });

  it.each(['0041', '1f468-1f469-1f466', 'ffffffff', 'none'])('renders %s as an image', code => {
    const image = emojiUtils.codeToComponent(code, 1);
    expect(isValidElement(image) && image.props).toMatchObject({
      source: { uri: expect.stringContaining(`/ajax/libs/emojione/2.0.1/assets/png/${code}.png`) },
      style: { width: 14, height: 14 },
    });
  });
});
