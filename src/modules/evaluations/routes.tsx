import type { Routes } from '#/core/navigation/routeConfig';

import { EvaluationQuestionsScreen } from './screens/EvaluationQuestionsScreen';
import { EvaluationSummaryScreen } from './screens/EvaluationSummaryScreen';
import { PendingEvaluationsScreen } from './screens/PendingEvaluationsScreen';

export const evaluationsRoutes = {
  EvaluationSummary: { getComponent: () => EvaluationSummaryScreen },
  EvaluationQuestions: { getComponent: () => EvaluationQuestionsScreen },
  PendingEvaluations: { getComponent: () => PendingEvaluationsScreen },
} satisfies Routes;
