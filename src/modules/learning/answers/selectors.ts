import { createSelector } from '@reduxjs/toolkit';

import { getOriginalQuestions } from '#/core/content/stepUtils';
import { createFlagSelector, type FlagName } from '#/core/store/flags';
import type { RootState } from '#/core/store/state';

import type { SentAnswers } from '../steps/actions';
import { stepContentSelector, stepSelector } from '../steps/selectors';
import type { Id } from '../types';
import { getAnswerValue, isAnswerTo, isQuestionAnswerable, isQuestionAnswered } from './answerHelpers';
import { formatPostedAnswer } from './formatters';
import type { QuestionType, QuizQuestion } from './questionTypes';

type StepProps = { stepId: Id };

const NO_QUESTIONS: readonly QuizQuestion[] = [];

export const answersSelector = (state: RootState, stepId: Id) => state.quizz_answers[stepId];

export const answerSelector = (state: RootState, stepId: Id, questionanswerId: Id) =>
  answersSelector(state, stepId)?.[questionanswerId];

/** The stored value of a question, typed after the question. */
export const answerValueSelector = <Type extends QuestionType>(
  state: RootState,
  question: { questionType: Type; idStep: Id; questionanswerId: Id },
) => getAnswerValue(question, answerSelector(state, question.idStep, question.questionanswerId));

/** The questions as they are to be answered, without the marks of an earlier attempt. */
export const originalQuestionsSelector = (state: RootState, stepId: Id) => {
  const content = stepContentSelector(state, stepId);
  return (content?.kind === 'questions' && getOriginalQuestions(content)) || NO_QUESTIONS;
};

/** Whether every question has an answer that was given to its present version. */
export const areAnswersCurrentSelector = (state: RootState, stepId: Id) =>
  originalQuestionsSelector(state, stepId).every(question =>
    isAnswerTo(question, answerSelector(state, stepId, question.questionanswerId)),
  );

const answeredQuestionsStatusSelector = createSelector(
  [
    (state: RootState, { stepId }: StepProps) => originalQuestionsSelector(state, stepId),
    (state: RootState, { stepId }: StepProps) => answersSelector(state, stepId),
  ],
  (questions, answers) =>
    questions.map(question => ({
      isAnswered: isQuestionAnswered(question, answers?.[question.questionanswerId]),
      isMandatory: Boolean(question.questionanswerMandatory),
    })),
);

export const nbAnsweredQuestionsGenerator = () =>
  createSelector(
    [
      (state: RootState, props: StepProps) =>
        answeredQuestionsStatusSelector(state, props).filter(({ isAnswered }) => isAnswered).length,
      (state: RootState, { stepId }: StepProps) => originalQuestionsSelector(state, stepId).length,
    ],
    (nbAnswered, nbQuestions) => ({ nbAnswered, nbQuestions }),
  );

/** The flag that is set while the image of a hotspot question cannot be loaded. */
export const getImageErrorFlag = ({ idStep, questionanswerId }: QuizQuestion): FlagName =>
  `QUESTION_IMAGE_${idStep}_${questionanswerId}_ERROR`;

/** Skips questions that cannot be answered. */
export const firstUnansweredMandatoryQuestionIndexSelector = (state: RootState, props: StepProps) => {
  const statuses = answeredQuestionsStatusSelector(state, props);
  const index = originalQuestionsSelector(state, props.stepId).findIndex(
    (question, position) =>
      statuses[position]?.isMandatory &&
      !statuses[position].isAnswered &&
      isQuestionAnswerable(question) &&
      !createFlagSelector(getImageErrorFlag(question))(state),
  );
  return index === -1 ? undefined : index;
};

/** The `questions` field of the validation request. */
export const formattedAnswersSelector = createSelector(
  [originalQuestionsSelector, answersSelector],
  (questions, answers) =>
    questions.flatMap(question => {
      const answer = answers?.[question.questionanswerId];
      return (answer && formatPostedAnswer(question, answer)) ?? [];
    }),
);

export const sentAnswersSelector = (state: RootState, stepId: Id): SentAnswers => ({
  attemptNumber: stepSelector(state, stepId)?.attemptNumber,
  questions: formattedAnswersSelector(state, stepId),
});
