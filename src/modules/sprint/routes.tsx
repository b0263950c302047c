import type { Routes, TabRoute } from '#/core/navigation/routeConfig';
import { WITHOUT_ANIMATION } from '#/kit/headers/screenOptions';

import { SprintLaunchScreen } from './screens/SprintLaunchScreen';
import { SprintResultScreen } from './screens/SprintResultScreen';
import { SprintScreen } from './screens/SprintScreen';
import { SprintStepScreen } from './screens/SprintStepScreen';

export const sprintTab: TabRoute = { getComponent: () => SprintLaunchScreen };

export const sprintRoutes = {
  StepSprint: { getComponent: () => SprintStepScreen, options: WITHOUT_ANIMATION },
  Sprint: { getComponent: () => SprintScreen, options: { headerShown: false } },
  SprintResult: { getComponent: () => SprintResultScreen, options: { headerShown: false } },
} satisfies Routes;
