import type { Routes } from '#/core/navigation/routeConfig';
import { PlaceholderScreen } from '#/kit/feedback/PlaceholderScreen';

export const legalDocumentsRoutes = {
  LegalDocuments: { getComponent: () => PlaceholderScreen, options: { headerShown: false } },
} satisfies Routes;
