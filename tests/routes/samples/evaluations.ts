import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'PendingEvaluations' },
  { route: 'EvaluationSummary', params: { evaluationId: 1 } },
  { route: 'EvaluationQuestions', params: { evaluationId: 1, state: 'started' } },
];
