import { createSelector } from '@reduxjs/toolkit';

import { getStepIllustration } from '#/core/content/stepUtils';
import { DateUtils } from '#/core/dates/DateUtils';
import type { RootState } from '#/core/store/state';
import type { Id } from '#/modules/learning';

type StepProps = { stepId: Id };

const stepAt = ({ sprint: { list, items } }: RootState, index: number) => {
  const stepId = list[index];
  return stepId === undefined ? null : (items[stepId] ?? null);
};

const positionSelector = (state: RootState, { stepId }: StepProps) =>
  state.sprint.list.indexOf(Number(stepId));

const stepAtOffset = (offset: number) => (state: RootState, props: StepProps) => {
  const position = positionSelector(state, props);
  return position < 0 ? null : stepAt(state, position + offset);
};

const nextStep = stepAtOffset(1);
const prevStep = stepAtOffset(-1);
const isLastStep = (state: RootState, { stepId }: StepProps) => state.sprint.list.at(-1) === Number(stepId);

export const nbStepsSelector = (state: RootState) => state.sprint.list.length;
export const firstStepSelector = (state: RootState) => stepAt(state, 0);

export const nextStepGenerator = () => nextStep;
export const prevStepGenerator = () => prevStep;
export const isLastStepGenerator = () => isLastStep;

export const nextStepEnabledGenerator = () => (state: RootState, props: StepProps) =>
  isLastStep(state, props) || nextStep(state, props) !== null;

export const prevStepEnabledGenerator = () => (state: RootState, props: StepProps) =>
  prevStep(state, props) !== null;

export const stepPresentationGenerator = () =>
  createSelector([stepAtOffset(0), positionSelector, nbStepsSelector], (step, position, nbSteps) =>
    step
      ? {
          stepName: step.stepTitle,
          stepIllustration: getStepIllustration(step.stepType),
          trainingName: step.trainingTitle,
          moduleName: step.moduleTitle,
          nbSteps,
          currentStep: position + 1,
        }
      : undefined,
  );

/** The body of the save request. */
export const validateSelector = createSelector([(state: RootState) => state.sprint], ({ list, items }) => {
  const steps = list.flatMap(stepId => items[stepId] ?? []);
  return {
    timespent: steps.reduce((sum, { timeSpent = 0 }) => sum + timeSpent, 0),
    steps: steps.map(({ stepId, completed }) => ({ idStep: stepId, completed: completed === true })),
  };
});

export const isSavedSelector = (state: RootState) => state.sprint.results.nbInsertedSteps !== undefined;

export const resultsSelector = createSelector([(state: RootState) => state.sprint.results], results => ({
  nbSteps: results.nbInsertedSteps ?? 0,
  nbDoneSteps: results.nbCompletedSteps ?? 0,
  timeSpent: DateUtils.timeToHoursMinsSecsStr(results.timespent),
}));

/** In seconds; negative once the learner has taken longer than they chose. */
export const getRemainingTimeSelector = (state: RootState) =>
  state.sprint.duration - validateSelector(state).timespent;
