import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppStore } from '#/core/store/hooks';
import {
  setInitialAnswers,
  STATE_CORRECTED,
  STATE_IN_PROGRESS,
  type StepBodyProps,
  stepSelector,
} from '#/modules/learning';

import { isAttemptUnfinishedSelector } from '../selectors';

export function useQuestionsLauncher(
  { stepTitle, stepId, trainingId, type }: StepBodyProps,
  duration?: number,
) {
  const { dispatch, getState } = useAppStore();
  const params = { title: stepTitle, stepId, trainingId, stepType: type, duration };
  const openQuestions = () =>
    NavigationService.navigate('Questions', { ...params, state: STATE_IN_PROGRESS });

  const startAnew = () => {
    // First, so that no card is built from the last attempt's answer.
    dispatch(setInitialAnswers(stepId));
    openQuestions();
  };
  return {
    startAnew,
    /** A timed attempt doesn't continue after Back. */
    startOrContinue() {
      const canContinue = !duration || stepSelector(getState(), stepId)?.secondsLeft !== undefined;
      if (canContinue && isAttemptUnfinishedSelector(getState(), stepId)) openQuestions();
      else startAnew();
    },
    review(questionId?: number) {
      NavigationService.navigate('Questions', { ...params, state: STATE_CORRECTED, questionId });
    },
  };
}
