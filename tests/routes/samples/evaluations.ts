/*
 * Samples of the evaluations: the pending ones, a summary, and the questions in two states.
 */
import type { RouteSample } from '../types';

export const samples: RouteSample[] = [
  { route: 'PendingEvaluations', shows: 'Live evaluation' },
  { route: 'PendingEvaluations', label: 'empty', username: 'newcomer', shows: 'No pending evaluation' },
  { route: 'EvaluationSummary', params: { evaluationId: 401 }, shows: 'First aid in the store' },
  ...['in_progress', 'user'].map((state): RouteSample => ({
    route: 'EvaluationQuestions',
    label: state,
    params: { title: 'First aid', evaluationId: 401, state },
    // The questions rely on what the summary loads, so both have to name evaluation 401.
    prepare: app => app.open('EvaluationSummary', { evaluationId: 401 }),
    shows: 'Was there enough time to practise?',
  })),
];
