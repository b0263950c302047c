import type { Routes, TabRoute } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const catalogTab: TabRoute = { getComponent: () => PlaceholderScreen };

export const catalogRoutes = {
  CatalogTraining: { getComponent: () => PlaceholderScreen },
  CatalogDescription: { getComponent: () => PlaceholderScreen },
  CatalogShareTrainingByEmail: { getComponent: () => PlaceholderScreen },
  Reviews: { getComponent: () => PlaceholderScreen },
  AddReview: { getComponent: () => PlaceholderScreen },
} satisfies Routes;
