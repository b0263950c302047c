import { readList, type ServerList } from '#/core/api/values';

import type { SprintStep } from './types';

export type SprintResponse = { steps?: ServerList<SprintStep> };

export const formatSprint = (response: SprintResponse) => {
  const steps = readList(response.steps);
  return {
    list: steps.map(({ stepId }) => Number(stepId)),
    items: Object.fromEntries(
      steps.map(({ moduleTitle, stepId, stepTitle, stepType, trainingId, trainingTitle }) => [
        Number(stepId),
        { moduleTitle, stepId, stepTitle, stepType, trainingId, trainingTitle },
      ]),
    ),
  };
};

/** The parameters of the step's "StepSprint" route. */
export const formatStepRoute = ({ trainingId, stepId, stepTitle, stepType }: SprintStep) => ({
  trainingId,
  stepId,
  title: stepTitle,
  stepType,
});
