import { readList, type ServerList, valuesOf } from '#/core/api/values';

import { RATINGS } from './constants';
import type { EvaluationQuestion, PendingEvaluation } from './types';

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

export const formatPendingEvaluations = (response: ServerList<ServerPendingEvaluation>) => {
  const evaluations = readList(response);
  return {
    list: evaluations.map(({ trainingevaluationId }) => Number(trainingevaluationId)),
    items: Object.fromEntries(
      evaluations.map(evaluation => [Number(evaluation.trainingevaluationId), formatItem(evaluation)]),
    ),
  };
};

type ServerQuestion = Omit<EvaluationQuestion, 'answers'> & {
  answers?: ServerList<NonNullable<EvaluationQuestion['answers']>[number]>;
};

export type ServerEvaluation = {
  name?: string;
  trainingTitle: string;
  corrected?: unknown;
  questions?: ServerList<ServerQuestion>;
};

const RATING_FIELDS = RATINGS.flatMap(rating => [`eval${rating}`, `percent${rating}`] as const);

const formatQuestion = (source: ServerQuestion): EvaluationQuestion => ({
  id: source.id,
  type: source.type,
  question: source.question,
  isMandatory: source.isMandatory,
  userAnswer: source.userAnswer,
  count: source.count,
  average: source.average,
  answers: valuesOf(source.answers).map(({ id, answer, count, percent }) => ({ id, answer, count, percent })),
  ...Object.fromEntries(RATING_FIELDS.filter(field => field in source).map(field => [field, source[field]])),
});

export function formatEvaluation({ name, trainingTitle, corrected, questions }: ServerEvaluation) {
  if (name === undefined) throw new Error('The response is not an evaluation');
  return {
    name,
    trainingName: trainingTitle,
    questions: valuesOf(questions).map(formatQuestion),
    isCorrected: corrected === true,
  };
}
