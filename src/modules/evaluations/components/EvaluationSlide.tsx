import { type ComponentType, memo } from 'react';
import { View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch, useGeneratedSelector } from '#/core/store/hooks';
import { OpenAnswerField, OpenAnswerText } from '#/kit/questions/OpenAnswer';
import { PollResultsList } from '#/kit/questions/PollResultsList';
import { QuestionCard } from '#/kit/questions/QuestionCard';
import { QuestionHeader } from '#/kit/questions/QuestionHeader';
import { QuestionRadioForm } from '#/kit/questions/QuestionRadioForm';
import { questionStyles } from '#/kit/questions/questionStyles';
import { RatingResults } from '#/kit/questions/RatingResults';
import { RatingStars } from '#/kit/questions/RatingStars';
import { UnsupportedQuestion } from '#/kit/questions/UnsupportedQuestion';
import type { TextKey } from '#/translations/table';

import { storeQuestionAnswer } from '../actions';
import { TYPE_OPEN_QUESTION, TYPE_POLL, TYPE_RATING } from '../constants';
import {
  answerGenerator,
  openQuestionUserAnswerGenerator,
  pollChoicesGenerator,
  pollQuestionUserAnswerGenerator,
  questionContentGenerator,
  ratingQuestionUserAnswerGenerator,
} from '../selectors';
import type { EvaluationAnswer } from '../types';

interface QuestionProps {
  evaluationId: number;
  id: number;
  position: number;
  type: string;
  isAnswering: boolean;
}

function useAnswer(props: QuestionProps) {
  const dispatch = useAppDispatch();
  const answer = useGeneratedSelector(answerGenerator, props);
  const store = (value: EvaluationAnswer) =>
    dispatch(storeQuestionAnswer(props.evaluationId, props.id, value));
  return [answer, store] as const;
}

function EvaluationRatingQuestion(props: QuestionProps) {
  const [rating, store] = useAnswer(props);
  const results = useGeneratedSelector(ratingQuestionUserAnswerGenerator, props);
  return props.isAnswering ? (
    <RatingStars rating={Number(rating)} onPress={store} />
  ) : (
    <RatingResults {...results} />
  );
}

function EvaluationPollQuestion(props: QuestionProps) {
  const [choice, store] = useAnswer(props);
  const choices = useGeneratedSelector(pollChoicesGenerator, props);
  const results = useGeneratedSelector(pollQuestionUserAnswerGenerator, props);
  if (!props.isAnswering) return <PollResultsList items={results} />;
  return <QuestionRadioForm choices={choices} selectedChoice={choice} onChange={store} />;
}

function EvaluationOpenQuestion(props: QuestionProps) {
  const [text, store] = useAnswer(props);
  const userAnswer = useGeneratedSelector(openQuestionUserAnswerGenerator, props);
  if (!props.isAnswering) return <OpenAnswerText text={userAnswer} />;
  return <OpenAnswerField initialText={String(text)} onChange={store} />;
}

const evaluationQuestionsByType = new Map<
  string,
  { Answer: ComponentType<QuestionProps>; instructions: TextKey }
>([
  [TYPE_RATING, { Answer: EvaluationRatingQuestion, instructions: 'rquestion_instructions' }],
  [TYPE_POLL, { Answer: EvaluationPollQuestion, instructions: 'pquestion_instructions' }],
  [TYPE_OPEN_QUESTION, { Answer: EvaluationOpenQuestion, instructions: 'oquestion_instructions' }],
]);

interface EvaluationSlideProps extends QuestionProps {
  isMandatory: boolean;
  width: number;
}

export const EvaluationSlide = memo(function EvaluationSlide({
  isMandatory,
  width,
  ...props
}: EvaluationSlideProps) {
  const question = useGeneratedSelector(questionContentGenerator, props);
  const view = evaluationQuestionsByType.get(props.type);
  if (!view) return <UnsupportedQuestion width={width} />;
  return (
    <QuestionCard width={width}>
      <View
        role="group"
        aria-label={i18n.t('question', { question: props.position + 1 })}
        style={questionStyles.stack}
      >
        <QuestionHeader
          question={question}
          instructions={i18n.t(view.instructions)}
          isMandatory={isMandatory}
        />
        <view.Answer {...props} />
      </View>
    </QuestionCard>
  );
});
