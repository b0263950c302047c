import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const evaluationsRoutes = {
  EvaluationSummary: { getComponent: () => PlaceholderScreen },
  EvaluationQuestions: { getComponent: () => PlaceholderScreen },
  PendingEvaluations: { getComponent: () => PlaceholderScreen },
} satisfies Routes;
