import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { ChoiceMark } from '#/kit/questions/ChoiceMark';
import type { ChoiceLook } from '#/kit/questions/ChoiceRow';
import { Option } from '#/kit/questions/Option';
import { questionStyles } from '#/kit/questions/questionStyles';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { STATE_CORRECTION, STATE_IN_PROGRESS } from '#/modules/learning';

import { QuestionLayout } from './QuestionLayout';
import type { QuestionViewProps } from './types';
import { useAnswer } from './useAnswer';
import { describeVerdict, getVerdict, type Verdict, verdictLooks } from './verdicts';

const OPTIONS = [
  { value: 'yes', labelKey: 'right' },
  { value: 'no', labelKey: 'wrong' },
] as const;

const LOOKS: Record<Verdict, ChoiceLook> = {
  ...verdictLooks,
  right: verdictLooks.correction,
  neutral: { color: colors.heatherGrey },
};

// Devices break a word that has no room on a phone. In letters:
const LONG_LABEL = 8;
const VERY_LONG_LABEL = 11;

interface YesNoOptionProps {
  label: string;
  /** The number of letters in the longer of the two labels. */
  maxLength: number;
  isChecked: boolean;
  verdict?: Verdict;
  onPress?: () => void;
}

function YesNoOption({ label, maxLength, isChecked, verdict, onPress }: YesNoOptionProps) {
  const look = verdict && LOOKS[verdict];
  const style = look
    ? { backgroundColor: look.backgroundColor, borderColor: look.backgroundColor ?? look.color }
    : isChecked && styles.checked;
  return (
    <Option
      role="radio"
      label={describeVerdict(label, verdict ?? 'neutral')}
      isChecked={isChecked}
      onPress={onPress}
      style={[styles.pill, maxLength >= LONG_LABEL && styles.compact, style]}
    >
      <ChoiceMark
        role="radio"
        isChecked={isChecked}
        color={look?.color}
        ringColor={look?.color ?? colors.heatherGrey}
      />
      <ThemedText
        size={maxLength >= VERY_LONG_LABEL ? 's' : 'default'}
        weight={look || isChecked ? 'bold' : 'regular'}
        color={look?.color}
        style={[styles.label, look?.isStruck && questionStyles.struck]}
      >
        {label}
      </ThemedText>
    </Option>
  );
}

export function YesNoQuestionContainer({ content, stepState }: QuestionViewProps<'yesno'>) {
  const [answer, storeAnswer] = useAnswer(content);
  const isAnswering = stepState === STATE_IN_PROGRESS;
  const chosen = isAnswering ? answer : content.responseuser;
  const maxLength = Math.max(...OPTIONS.map(({ labelKey }) => i18n.t(labelKey).length));
  return (
    <QuestionLayout content={content} stepState={stepState} instructions="yesno_instructions">
      <View role="radiogroup" style={styles.options}>
        {OPTIONS.map(({ value, labelKey }) => (
          <YesNoOption
            key={value}
            label={i18n.t(labelKey)}
            maxLength={maxLength}
            isChecked={value === chosen}
            verdict={
              stepState === STATE_CORRECTION
                ? getVerdict(value === content.response, value === chosen)
                : undefined
            }
            onPress={isAnswering ? () => storeAnswer(value) : undefined}
          />
        ))}
      </View>
    </QuestionLayout>
  );
}

const styles = StyleSheet.create({
  options: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: metrics.GRIDx2 },
  pill: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx2,
    maxWidth: 4 * metrics.GRIDx10,
    minHeight: 56,
    paddingHorizontal: metrics.GRIDx2,
    borderWidth: 1,
    borderColor: colors.catskillWhite,
    borderRadius: 28,
  },
  // The smallest phones have no room for two such words side by side.
  compact: { minWidth: 140, gap: metrics.GRIDx1, paddingHorizontal: metrics.GRIDx1 },
  checked: { borderColor: colors.text, backgroundColor: colors.polarGrey },
  label: { flexShrink: 1 },
});
