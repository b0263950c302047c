import type { Routes } from '#/core/navigation/routeConfig';

import { AssessmentsScreen } from './screens/AssessmentsScreen';
import { SkillsScreen } from './screens/SkillsScreen';

export const skillsRoutes = {
  Assessments: { getComponent: () => AssessmentsScreen },
  Skills: { getComponent: () => SkillsScreen },
} satisfies Routes;
