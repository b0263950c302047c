import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppDispatch } from '#/core/store/hooks';
import {
  setInitialAnswers,
  STATE_CORRECTED,
  STATE_IN_PROGRESS,
  type StepBodyProps,
} from '#/modules/learning';

export function useQuestionsLauncher(
  { stepTitle, stepId, trainingId, type }: StepBodyProps,
  duration?: number,
) {
  const dispatch = useAppDispatch();
  const params = { title: stepTitle, stepId, trainingId, stepType: type, duration };
  return {
    start() {
      // First, so that no card is built from the last attempt's answer.
      dispatch(setInitialAnswers(stepId));
      NavigationService.navigate('Questions', { ...params, state: STATE_IN_PROGRESS });
    },
    review(questionId?: number) {
      NavigationService.navigate('Questions', { ...params, state: STATE_CORRECTED, questionId });
    },
  };
}
