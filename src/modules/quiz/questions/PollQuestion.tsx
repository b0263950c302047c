import { useGeneratedSelector } from '#/core/store/hooks';
import { PollResultsList } from '#/kit/questions/PollResultsList';
import { QuestionRadioForm } from '#/kit/questions/QuestionRadioForm';
import { pollChoicesGenerator, pollResultsGenerator, STATE_IN_PROGRESS } from '#/modules/learning';

import { QuestionLayout } from './QuestionLayout';
import type { QuestionViewProps } from './types';
import { useAnswer } from './useAnswer';

export function PollQuestionContainer({ content, stepState }: QuestionViewProps<'survey'>) {
  const [answer, storeAnswer] = useAnswer(content);
  const choices = useGeneratedSelector(pollChoicesGenerator, { content });
  const results = useGeneratedSelector(pollResultsGenerator, { content, stepState });
  return (
    <QuestionLayout
      content={content}
      stepState={stepState}
      instructions="pquestion_instructions"
      isExplained={false}
    >
      {stepState === STATE_IN_PROGRESS && (
        <QuestionRadioForm choices={choices} selectedChoice={answer} onChange={storeAnswer} />
      )}
      {results && <PollResultsList items={results.list} />}
    </QuestionLayout>
  );
}
