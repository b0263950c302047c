import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { useGeneratedSelector } from '#/core/store/hooks';
import { HiddenText } from '#/kit/accessibility/HiddenText';
import { useFocusFallback } from '#/kit/accessibility/useFocusTarget';
import { Touchable } from '#/kit/buttons/Touchable';
import { Pop } from '#/kit/feedback/Pop';
import { HTMLView } from '#/kit/html/HTMLView';
import { questionStyles } from '#/kit/questions/questionStyles';
import { escapeHtml } from '#/kit/text/plainText';
import { metrics } from '#/kit/theme/metrics';
import { dragWordsAnswerGenerator, STATE_CORRECTION, STATE_IN_PROGRESS } from '#/modules/learning';

import { BlankText, pillStyle } from './BlankText';
import { findEmptyBlank, placeWord, returnWord } from './dragWords';
import { type PillLook, pillLooks } from './pillLooks';
import { QuestionLayout } from './QuestionLayout';
import type { QuestionViewProps } from './types';
import { useAnswer } from './useAnswer';

type DragWordsProps = QuestionViewProps<'dragthewords'>;

const OFFERED: PillLook = { color: colors.white, backgroundColor: colors.text, borderColor: colors.text };

interface WordProps {
  html: string;
  /** For screen readers, in place of an empty text. */
  name?: string;
  look?: PillLook;
  isHighlighted?: boolean;
  onPress?: () => void;
}

function Word({ html, name, look = pillLooks.neutral, isHighlighted = false, onPress }: WordProps) {
  const { color, isStruck, ...surface } = look;
  const style = [pillStyle, surface, !html && styles.empty, isHighlighted && styles.highlighted];
  const word = (
    <HTMLView
      html={html}
      baseFontStyle={{ color, ...(isStruck && questionStyles.struck) }}
      useBaseFontTextBold
      useBaseFontTextLarge
    />
  );
  if (!onPress)
    return (
      <View style={style}>
        {word}
        {name && <HiddenText>{name}</HiddenText>}
      </View>
    );
  return (
    <Pop style={styles.pressable}>
      <Touchable onPress={onPress} style={style}>
        {word}
      </Touchable>
    </Pop>
  );
}

function WordPlacing({ content }: DragWordsProps) {
  const [field = [], storeAnswer] = useAnswer(content);
  const pieces = content.questionBits ?? [];
  const nextBlank = findEmptyBlank(field, pieces.length);
  // Pressing a word removes it, and the focus with it.
  const bank = useFocusFallback(field.map(({ data }) => data).join());

  const place = (position: number) => {
    const placed = placeWord(field, pieces.length, position);
    if (placed) storeAnswer(placed);
  };
  const renderBlank = (index: number) => {
    const html = field[index]?.data ?? '';
    const giveBack = () => storeAnswer(returnWord(field, index));
    return (
      <Word
        html={html}
        name={html ? undefined : `${i18n.t('ddrop_missing')} ${index + 1}`}
        isHighlighted={index === nextBlank}
        onPress={html ? giveBack : undefined}
      />
    );
  };
  return (
    <>
      <BlankText pieces={pieces} renderBlank={renderBlank} isPlain />
      <View ref={bank} style={styles.bank}>
        {field.map(({ data }, position) =>
          position >= pieces.length && data ? (
            <Word key={position} html={data} look={OFFERED} onPress={() => place(position)} />
          ) : null,
        )}
      </View>
    </>
  );
}

function Results({ content, stepState }: DragWordsProps) {
  const { field } = useGeneratedSelector(dragWordsAnswerGenerator, { content, stepState });
  const pieces = content.questionBits ?? [];
  const isCorrection = stepState === STATE_CORRECTION;

  const renderOwnWord = (index: number) => (
    <Word
      html={field[index]?.data || escapeHtml(i18n.t('ddrop_missing'))}
      isHighlighted={index === findEmptyBlank(field, pieces.length)}
    />
  );
  const renderCorrection = (index: number) => {
    const expected = field[index]?.data ?? '';
    const given = content.answersArr?.[index];
    if (given === undefined) return <Word html={expected} />;
    if (given && given === expected) return <Word html={expected} look={pillLooks.right} />;
    return (
      <>
        {given ? <Word html={given} look={pillLooks.wrong} /> : null}
        <Word html={expected} look={pillLooks.correction} />
      </>
    );
  };
  return (
    <BlankText
      pieces={pieces}
      renderBlank={isCorrection ? renderCorrection : renderOwnWord}
      isPlain
      limitsWidth={isCorrection}
    />
  );
}

export const DragWordsQuestionContainer = (props: DragWordsProps) => (
  <QuestionLayout content={props.content} stepState={props.stepState} instructions="dragwords_instructions">
    {props.stepState === STATE_IN_PROGRESS ? <WordPlacing {...props} /> : <Results {...props} />}
  </QuestionLayout>
);

const styles = StyleSheet.create({
  pressable: { maxWidth: '100%' },
  empty: { width: 2 * metrics.GRIDx9, borderColor: colors.catskillWhite },
  highlighted: { borderColor: colors.blue },
  bank: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    rowGap: metrics.GRIDx2,
    columnGap: metrics.GRIDx1,
    paddingTop: metrics.GRIDx4,
    borderTopWidth: 1,
    borderTopColor: colors.catskillWhite,
  },
});
