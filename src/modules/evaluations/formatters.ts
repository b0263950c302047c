import type { PendingEvaluation } from './actions';

export type ServerPendingEvaluation = {
  trainingevaluationId: number | string;
  evaluationDate: string;
  evaluationName: string;
  trainingTitle: string;
  trainingevaluationType: PendingEvaluation['type'];
};

const formatItem = (evaluation: ServerPendingEvaluation): PendingEvaluation => ({
  date: evaluation.evaluationDate,
  name: evaluation.evaluationName,
  trainingName: evaluation.trainingTitle,
  type: evaluation.trainingevaluationType,
});

export const formatPendingEvaluations = (evaluations: readonly ServerPendingEvaluation[]) => ({
  list: evaluations.map(({ trainingevaluationId }) => Number(trainingevaluationId)),
  items: Object.fromEntries(
    evaluations.map(evaluation => [Number(evaluation.trainingevaluationId), formatItem(evaluation)]),
  ),
});
