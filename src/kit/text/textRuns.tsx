import type { StyleProp, TextStyle } from 'react-native';

import { textLink } from './textLink';
import { TextPart, type TextPartProps } from './ThemedText';

/**
 * Translated messages mark bold, coloured or pressable runs with a pair of markers. Wrap a message's
 * parameters in them before translating.
 */
const BOLD_PLACEHOLDER = '**bold**';
const COLOR_PLACEHOLDER = '**color**';
const CUSTOM_PLACEHOLDER = '**custom**';
const STYLE_PLACEHOLDER = '**style**';

interface CustomTextOptions {
  text: string;
  color?: string;
  isBold?: boolean;
  onPress?: (text: string) => void;
}

const wrapIn = (marker: string) => (text: string | number) => `${marker}${text}${marker}`;

const renderRuns = (
  text: string,
  marker: string,
  getRunProps: (run: string) => TextPartProps,
  outsideProps?: TextPartProps,
) =>
  text.split(marker).map((piece, position) => (
    <TextPart key={position} {...(position % 2 === 1 ? getRunProps(piece) : outsideProps)}>
      {piece}
    </TextPart>
  ));

export const textRuns = {
  BOLD_PLACEHOLDER,
  COLOR_PLACEHOLDER,
  CUSTOM_PLACEHOLDER,
  STYLE_PLACEHOLDER,

  wrapTextInBold: wrapIn(BOLD_PLACEHOLDER),
  wrapTextInColor: wrapIn(COLOR_PLACEHOLDER),
  wrapCustomText: wrapIn(CUSTOM_PLACEHOLDER),
  wrapTextInStyle: wrapIn(STYLE_PLACEHOLDER),

  formatBoldText: (text: string, color?: string) =>
    renderRuns(text, BOLD_PLACEHOLDER, () => ({ weight: 'bold', color }), { color }),

  formatMediumText: (text: string) => renderRuns(text, BOLD_PLACEHOLDER, () => ({ weight: 'medium' })),

  formatColorText: (text: string, color: string, baseColor?: string) =>
    renderRuns(text, COLOR_PLACEHOLDER, () => ({ color }), { color: baseColor }),

  formatCustomText: ({ text, color, isBold, onPress }: CustomTextOptions) =>
    renderRuns(text, CUSTOM_PLACEHOLDER, run => ({
      color,
      weight: isBold ? 'bold' : 'regular',
      ...(onPress && textLink(() => onPress(run))),
    })),

  formatStyleText: (text: string, style: StyleProp<TextStyle>) =>
    renderRuns(text, STYLE_PLACEHOLDER, () => ({ style })),
};
