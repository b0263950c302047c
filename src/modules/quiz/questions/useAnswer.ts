import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { type AnswerValues, answerValueSelector, type QuestionType, storeAnswer } from '#/modules/learning';

/** The stored answer to a question, and the function that replaces it. */
export function useAnswer<Type extends QuestionType>(question: {
  questionType: Type;
  idStep: number;
  questionanswerId: number;
}) {
  const dispatch = useAppDispatch();
  const answer = useAppSelector(state => answerValueSelector(state, question));
  const store = (value: AnswerValues[Type]) => {
    dispatch(storeAnswer(question.idStep, question.questionanswerId, value));
  };
  return [answer, store] as const;
}
