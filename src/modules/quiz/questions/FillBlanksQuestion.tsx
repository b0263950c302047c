import { StyleSheet, type TextInputProps, View } from 'react-native';

import { valuesOf } from '#/core/api/values';
import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { EventBus } from '#/core/services/EventBus';
import { useGeneratedSelector } from '#/core/store/hooks';
import { IconButton } from '#/kit/buttons/IconButton';
import { fieldTextStyle } from '#/kit/forms/fieldText';
import { FontTextInput } from '#/kit/forms/FontTextInput';
import { useFocus } from '#/kit/forms/useFocus';
import { questionStyles } from '#/kit/questions/questionStyles';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { fontsScales } from '#/kit/theme/fontsScales';
import { metrics } from '#/kit/theme/metrics';
import { fillBlanksAnswerGenerator, STATE_CORRECTION, STATE_IN_PROGRESS } from '#/modules/learning';
import { device } from '#/platform/device';

import { BlankText, getReadingOrder, pillStyle } from './BlankText';
import { type PillLook, pillLooks } from './pillLooks';
import { QuestionLayout } from './QuestionLayout';
import type { QuestionViewProps } from './types';
import { useAnswer } from './useAnswer';
import { describeVerdict, type Verdict } from './verdicts';

type FillBlanksProps = QuestionViewProps<'fillintheblanks'>;

function BlankInput(props: TextInputProps) {
  const { primary } = useColors();
  const [isFocused, focusHandlers] = useFocus(props);
  return (
    <FontTextInput
      {...props}
      {...focusHandlers}
      asTyped
      style={[styles.input, isFocused && { borderColor: primary }]}
    />
  );
}

function Inputs({ content }: FillBlanksProps) {
  const [answers, storeAnswer] = useAnswer(content);
  const pieces = content.questionBits ?? [];
  const renderBlank = (index: number) => {
    const tip = content.questionTips?.[index];
    return (
      <View style={[styles.blank, getReadingOrder(pieces)]}>
        <BlankInput
          accessibilityLabel={`${i18n.t('fillblanks_instructions')} ${index + 1}`}
          value={answers?.[index] ?? ''}
          onChangeText={text => storeAnswer({ ...answers, [index]: text })}
        />
        {tip ? (
          <IconButton
            name="info-circle"
            size={20}
            color={colors.blue}
            accessibilityLabel={`${i18n.t('informations')} ${index + 1}`}
            onPress={() => EventBus.emit(EventBus.EVENTS.SHOW_POPUP_DIALOG, tip)}
          />
        ) : null}
      </View>
    );
  };
  return <BlankText pieces={pieces} renderBlank={renderBlank} />;
}

const LOOKS: Record<Verdict, PillLook> = {
  ...pillLooks,
  neutral: { color: colors.green, backgroundColor: colors.text, borderColor: colors.text },
};

function Chip({ text, verdict }: { text: string; verdict: Verdict }) {
  const { color, isStruck, ...surface } = LOOKS[verdict];
  return (
    <View style={[pillStyle, surface]}>
      <ThemedText
        accessibilityLabel={describeVerdict(text, verdict)}
        size="m"
        weight="bold"
        color={color}
        style={isStruck && questionStyles.struck}
      >
        {text}
      </ThemedText>
    </View>
  );
}

function Results({ content, stepState }: FillBlanksProps) {
  const { answers, correctAnswers: tally } = useGeneratedSelector(fillBlanksAnswerGenerator, {
    content,
    stepState,
  });
  const getItemState = (index: number): Verdict => {
    if (stepState !== STATE_CORRECTION) return 'neutral';
    return tally[index] === 1 ? 'right' : 'wrong';
  };
  const renderBlank = (index: number) => {
    const verdict = getItemState(index);
    const correct = content.correctAnswers?.[index];
    const accepted = typeof correct === 'string' ? correct : valuesOf(correct).slice(0, 2).join('/');
    return (
      <>
        <Chip text={answers[index] || i18n.t('ddrop_missing')} verdict={verdict} />
        {verdict !== 'right' && accepted ? <Chip text={accepted} verdict="correction" /> : null}
      </>
    );
  };
  return <BlankText pieces={content.questionBits ?? []} renderBlank={renderBlank} />;
}

export const FillBlanksQuestionContainer = (props: FillBlanksProps) => (
  <QuestionLayout content={props.content} stepState={props.stepState} instructions="fillblanks_instructions">
    {props.stepState === STATE_IN_PROGRESS ? <Inputs {...props} /> : <Results {...props} />}
  </QuestionLayout>
);

const styles = StyleSheet.create({
  blank: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, marginHorizontal: 2 },
  input: {
    ...fieldTextStyle,
    // The sentence's language sets the direction, not the app's.
    textAlign: undefined,
    width: device.isTablet ? 180 : 140,
    height: metrics.INPUT_HEIGHT,
    paddingHorizontal: metrics.GRIDx2,
    // Android's own padding would clip large text.
    paddingVertical: 0,
    borderWidth: 1,
    borderColor: colors.heatherGrey,
    borderRadius: 8,
    fontSize: fontsScales.m.fontSize,
    lineHeight: undefined,
  },
});
