import type { Routes } from '#/core/navigation/routeConfig';

import { MyTrainingPathsScreen } from './screens/MyTrainingPathsScreen';
import { TrainingPathDetailScreen } from './screens/TrainingPathDetailScreen';

export const pathsRoutes = {
  MyTrainingPaths: { getComponent: () => MyTrainingPathsScreen, options: { headerShown: false } },
  TrainingPathDetail: { getComponent: () => TrainingPathDetailScreen, options: { headerShown: false } },
} satisfies Routes;
