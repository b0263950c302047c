import { Fragment, memo, type ReactElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { containsRTLChars, isRTLMode } from '#/core/i18n/locales';
import { HTMLView } from '#/kit/html/HTMLView';
import { readQuestionBit, renderQuestionBit } from '#/kit/text/questionBit';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

interface PieceOptions {
  isPlain?: boolean;
  limitsWidth?: boolean;
}

// Memoised, so that typing in a blank doesn't render every word again.
const Piece = memo(function Piece({ html, isPlain, limitsWidth }: PieceOptions & { html: string }) {
  const elements = renderQuestionBit(html, limitsWidth, isPlain);
  // Screen readers on devices would stop at each word, so the first one speaks for all.
  const label = device.system === 'web' ? undefined : readQuestionBit(html);
  const speaker = label && elements.find(({ type }) => type === HTMLView);
  const getReaderProps = (element: ReactElement) =>
    element === speaker ? { accessible: true, accessibilityLabel: label } : { 'aria-hidden': true };
  return elements.map(element => (
    <View key={element.key} {...(label !== undefined && getReaderProps(element))} style={styles.word}>
      {element}
    </View>
  ));
});

interface BlankTextProps extends PieceOptions {
  pieces: readonly string[];
  renderBlank: (index: number) => ReactNode;
}

/** A text in a left-to-right script keeps its reading order in a right-to-left layout. */
export function getReadingOrder(pieces: readonly string[]) {
  const forceLTR = isRTLMode() && !containsRTLChars(pieces.join(''));
  return forceLTR && styles.reversed;
}

/** A wrapping text with a blank between each two pieces. */
export function BlankText({ pieces, renderBlank, ...options }: BlankTextProps) {
  return (
    <View style={[styles.text, getReadingOrder(pieces)]}>
      {pieces.map((html, index) => (
        <Fragment key={index}>
          <Piece html={html} {...options} />
          {index < pieces.length - 1 && renderBlank(index)}
        </Fragment>
      ))}
    </View>
  );
}

const PILL_HEIGHT = metrics.INPUT_HEIGHT - 4;

export const pillStyle = {
  justifyContent: 'center',
  maxWidth: '100%',
  minHeight: PILL_HEIGHT,
  marginHorizontal: 2,
  paddingHorizontal: metrics.GRIDx3,
  borderWidth: 1.5,
  borderColor: colors.transparent,
  borderRadius: PILL_HEIGHT / 2,
} satisfies StyleProp<ViewStyle>;

const styles = StyleSheet.create({
  text: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', rowGap: metrics.GRIDx2 },
  reversed: { flexDirection: 'row-reverse' },
  word: { maxWidth: '100%' },
});
