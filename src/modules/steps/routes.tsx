import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const stepsRoutes = {
  Step: { getComponent: () => PlaceholderScreen, options: { animation: 'none' } },
  VideoAttachment: { getComponent: () => PlaceholderScreen },
  AudioAttachment: { getComponent: () => PlaceholderScreen },
  DocumentAttachment: { getComponent: () => PlaceholderScreen },
} satisfies Routes;
