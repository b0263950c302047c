import type { Routes } from '#/core/navigation/routeConfig';

import { LegalDocumentsScreen } from './screens/LegalDocumentsScreen';

export const legalDocumentsRoutes = {
  LegalDocuments: { getComponent: () => LegalDocumentsScreen, options: { headerShown: false } },
} satisfies Routes;
