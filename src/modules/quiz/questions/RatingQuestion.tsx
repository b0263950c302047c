import { useGeneratedSelector } from '#/core/store/hooks';
import { RatingResults } from '#/kit/questions/RatingResults';
import { RatingStars } from '#/kit/questions/RatingStars';
import { ratingResultsGenerator, STATE_CORRECTED, STATE_IN_PROGRESS } from '#/modules/learning';

import { QuestionLayout } from './QuestionLayout';
import type { QuestionViewProps } from './types';
import { useAnswer } from './useAnswer';

export function RatingQuestionContainer({ content, stepState }: QuestionViewProps<'evaluation'>) {
  const [starsCount, storeAnswer] = useAnswer(content);
  const results = useGeneratedSelector(ratingResultsGenerator, { content });
  return (
    <QuestionLayout
      content={content}
      stepState={stepState}
      instructions="rquestion_instructions"
      isExplained={false}
    >
      {stepState === STATE_IN_PROGRESS && <RatingStars rating={starsCount} onPress={storeAnswer} />}
      {stepState === STATE_CORRECTED && <RatingResults {...results} />}
    </QuestionLayout>
  );
}
