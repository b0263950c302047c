import type { Routes } from '#/core/navigation/routeConfig';

import { ModulesScreen } from './screens/ModulesScreen';
import { MyTrainingsScreen } from './screens/MyTrainingsScreen';
import { TrainingEndScreen } from './screens/TrainingEndScreen';
import { TrainingScreen } from './screens/TrainingScreen';

export const trainingsRoutes = {
  MyTrainings: { getComponent: () => MyTrainingsScreen, options: { headerShown: false } },
  Training: { getComponent: () => TrainingScreen, options: { headerShown: false } },
  TrainingEnd: { getComponent: () => TrainingEndScreen },
  Modules: { getComponent: () => ModulesScreen },
} satisfies Routes;
