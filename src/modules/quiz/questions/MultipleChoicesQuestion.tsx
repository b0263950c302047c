import { View } from 'react-native';

import { useGeneratedSelector } from '#/core/store/hooks';
import { ChoiceRow } from '#/kit/questions/ChoiceRow';
import { questionStyles } from '#/kit/questions/questionStyles';
import { mChoicesAnswerGenerator, STATE_IN_PROGRESS } from '#/modules/learning';

import { QuestionLayout } from './QuestionLayout';
import type { QuestionViewProps } from './types';
import { useAnswer } from './useAnswer';
import { describeVerdict, getVerdict, verdictLooks } from './verdicts';

const toggle = (checks: Record<string, boolean>, pressedId: string, keepsOthers: boolean) =>
  Object.fromEntries(
    Object.entries(checks).map(([id, isChecked]) => [
      id,
      id === pressedId ? !isChecked : keepsOthers && isChecked,
    ]),
  );

export function MultipleChoicesQuestionContainer({
  content,
  stepState,
}: QuestionViewProps<'multiplechoice'>) {
  const [, storeAnswer] = useAnswer(content);
  const { checks, correctChecks, allowMultipleChoices } = useGeneratedSelector(mChoicesAnswerGenerator, {
    content,
    stepState,
  });
  const isAnswering = stepState === STATE_IN_PROGRESS;
  const choices = Object.entries(content.choices ?? {});

  const getRowProps = (id: string, label: string) => {
    if (isAnswering) return { onPress: () => storeAnswer(toggle(checks, id, allowMultipleChoices)) };
    const verdict = getVerdict(Boolean(correctChecks[id]), Boolean(checks[id]));
    return { look: verdictLooks[verdict], accessibilityLabel: describeVerdict(label, verdict) };
  };

  return (
    <QuestionLayout
      content={content}
      stepState={stepState}
      instructions={allowMultipleChoices ? 'mchoices_multiple_instructions' : 'mchoices_single_instructions'}
      isExplained={!isAnswering}
    >
      <View
        role={allowMultipleChoices ? 'group' : 'radiogroup'}
        style={choices.length > 0 && questionStyles.box}
      >
        {choices.map(([id, { choice }], index) => (
          <ChoiceRow
            key={id}
            role={allowMultipleChoices ? 'checkbox' : 'radio'}
            label={(choice ?? '').toUpperCase()}
            isChecked={Boolean(checks[id])}
            index={index}
            count={choices.length}
            {...getRowProps(id, choice ?? '')}
          />
        ))}
      </View>
    </QuestionLayout>
  );
}
