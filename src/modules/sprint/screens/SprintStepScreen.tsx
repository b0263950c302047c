import type { ScreenProps } from '#/core/navigation/routeConfig';
import type { RootParams } from '#/core/navigation/routes';
import { Analytics } from '#/core/services/Analytics';
import { useAppDispatch, useAppSelector, useGeneratedSelector } from '#/core/store/hooks';
import { TimerCountdown } from '#/kit/feedback/TimerCountdown';
import { useStopwatch } from '#/kit/feedback/useStopwatch';
import { canCommentSelector, launchSprintStep, STEP_MODE_SPRINT } from '#/modules/learning';
import { StepScreen } from '#/modules/steps/screens/StepScreen';

import { goToNextStep, goToPreviousStep, saveTimeSpentOnSprintStep } from '../actions';
import { SprintStepPresentation } from '../components/SprintStepPresentation';
import {
  getRemainingTimeSelector,
  isLastStepGenerator,
  nextStepEnabledGenerator,
  prevStepEnabledGenerator,
  stepPresentationGenerator,
} from '../selectors';

const SprintTimer = () => <TimerCountdown seconds={useAppSelector(getRemainingTimeSelector)} />;

const timer = <SprintTimer />;

function SprintStepVisit({ params }: { params: RootParams['StepSprint'] }) {
  const { trainingId, stepId, stepType } = params;
  const dispatch = useAppDispatch();
  const stopwatch = useStopwatch();
  const presentation = useGeneratedSelector(stepPresentationGenerator, params);

  const launch = () => {
    dispatch(launchSprintStep(trainingId, stepId, stepType));
    Analytics.logEvent('SeeStepInSprint', { trainingId, stepId, stepType });
  };
  const saveTimeSpent = (missedSeconds = 0) => {
    dispatch(saveTimeSpentOnSprintStep(stepId, stopwatch.read() + missedSeconds));
    stopwatch.reset();
  };

  return (
    <StepScreen
      params={params}
      mode={STEP_MODE_SPRINT}
      canComment={useAppSelector(canCommentSelector)}
      prevStep={useGeneratedSelector(prevStepEnabledGenerator, params)}
      nextStep={useGeneratedSelector(nextStepEnabledGenerator, params)}
      isLastStep={useGeneratedSelector(isLastStepGenerator, params)}
      goToPreviousStep={() => dispatch(goToPreviousStep(stepId))}
      goToNextStep={() => dispatch(goToNextStep(stepId))}
      timer={timer}
      presentation={presentation && <SprintStepPresentation {...presentation} onPress={launch} />}
      saveTimeSpent={saveTimeSpent}
    />
  );
}

export const SprintStepScreen = ({ route: { params } }: ScreenProps<'StepSprint'>) => (
  <SprintStepVisit key={params.stepId} params={params} />
);
