import type { Routes } from '#/core/navigation/routeConfig';

import { CatalogShareTrainingOnCommunityScreen } from './screens/CatalogShareTrainingOnCommunityScreen';
import { CatalogShareTrainingOnCommunitySelectBoardScreen } from './screens/CatalogShareTrainingOnCommunitySelectBoardScreen';

export const trainingBoardsRoutes = {
  CatalogShareTrainingOnCommunity: { getComponent: () => CatalogShareTrainingOnCommunityScreen },
  CatalogShareTrainingOnCommunitySelectBoard: {
    getComponent: () => CatalogShareTrainingOnCommunitySelectBoardScreen,
  },
} satisfies Routes;
