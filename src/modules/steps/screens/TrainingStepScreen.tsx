import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppDispatch, useAppSelector, useGeneratedSelector } from '#/core/store/hooks';
import {
  canCommentSelector,
  goToNextElement,
  goToPreviousElement,
  isLastStepGenerator,
  nextStepEnabledGenerator,
  prevStepEnabledGenerator,
  STEP_LTI_PROVIDER,
  STEP_MODE_TRAINING,
} from '#/modules/learning';

import { StepScreen } from './StepScreen';

const STEPS_WITHOUT_COMMENTS = ['h5p', STEP_LTI_PROVIDER];

export function TrainingStepScreen({ route: { params } }: ScreenProps<'Step'>) {
  const dispatch = useAppDispatch();
  const trainingId = Number(params.trainingId);
  const stepId = Number(params.stepId);
  const hasComments = useAppSelector(canCommentSelector);

  return (
    <StepScreen
      key={stepId}
      params={params}
      mode={STEP_MODE_TRAINING}
      canComment={hasComments && !STEPS_WITHOUT_COMMENTS.includes(params.stepType)}
      prevStep={useGeneratedSelector(prevStepEnabledGenerator, { stepId })}
      nextStep={useGeneratedSelector(nextStepEnabledGenerator, { trainingId, stepId })}
      isLastStep={useGeneratedSelector(isLastStepGenerator, { trainingId, stepId })}
      goToPreviousStep={() => dispatch(goToPreviousElement('step', stepId, trainingId))}
      goToNextStep={() => dispatch(goToNextElement('step', stepId, trainingId))}
    />
  );
}
