import type { Routes, TabRoute } from '#/core/navigation/routeConfig';

import { AddReviewScreen } from './screens/AddReviewScreen';
import { CatalogDescriptionScreen } from './screens/CatalogDescriptionScreen';
import { CatalogShareTrainingByEmailScreen } from './screens/CatalogShareTrainingByEmailScreen';
import { CatalogStack } from './screens/CatalogStack';
import { CatalogTrainingScreen } from './screens/CatalogTrainingScreen';
import { ReviewsScreen } from './screens/ReviewsScreen';

export const catalogTab: TabRoute = { getComponent: () => CatalogStack };

export const catalogRoutes = {
  CatalogTraining: { getComponent: () => CatalogTrainingScreen },
  CatalogDescription: { getComponent: () => CatalogDescriptionScreen },
  CatalogShareTrainingByEmail: { getComponent: () => CatalogShareTrainingByEmailScreen },
  Reviews: { getComponent: () => ReviewsScreen },
  AddReview: { getComponent: () => AddReviewScreen },
} satisfies Routes;
