import type { Id } from '#/modules/learning';

export type SprintStep = {
  moduleTitle: string;
  stepId: Id;
  stepTitle: string;
  stepType: string;
  trainingId: Id;
  trainingTitle: string;
  /** The learner has opened the step's content. */
  completed?: boolean;
  /** In seconds, summed over all visits. */
  timeSpent?: number;
};

export type SprintResults = { nbInsertedSteps?: number; nbCompletedSteps?: number; timespent?: number };
