import type { Routes } from '#/core/navigation/routeConfig';

import { EvaluationQuestionsScreen } from './screens/EvaluationQuestionsScreen';
import { EvaluationSummaryScreen } from './screens/EvaluationSummaryScreen';
import { PendingEvaluationsScreen } from './screens/PendingEvaluationsScreen';

export const evaluationsRoutes = {
  EvaluationSummary: { getComponent: () => EvaluationSummaryScreen },
  EvaluationQuestions: {
    getComponent: () => EvaluationQuestionsScreen,
    // The gesture would win over a swipe to the previous question.
    options: { gestureEnabled: false },
  },
  PendingEvaluations: { getComponent: () => PendingEvaluationsScreen },
} satisfies Routes;
