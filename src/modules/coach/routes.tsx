import type { Routes } from '#/core/navigation/routeConfig';

import { BotScreen } from './screens/BotScreen';

export const coachRoutes = {
  Bot: { getComponent: () => BotScreen },
} satisfies Routes;
