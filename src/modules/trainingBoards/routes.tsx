import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const trainingBoardsRoutes = {
  CatalogShareTrainingOnCommunity: { getComponent: () => PlaceholderScreen },
  CatalogShareTrainingOnCommunitySelectBoard: { getComponent: () => PlaceholderScreen },
} satisfies Routes;
