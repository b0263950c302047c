/*
 * Maps the profile module's route names to functions that return their screens, and gives the tab
 * an entry of its own.
 */
import type { Routes, TabRoute } from '#/core/navigation/routeConfig';

import { CertificateScreen } from './screens/CertificateScreen';
import { PolicyScreen } from './screens/PolicyScreen';
import { ProfileTabs } from './screens/ProfileTabs';
import { SettingsScreen } from './screens/SettingsScreen';
import { TermsScreen } from './screens/TermsScreen';

export const profileTab: TabRoute = { getComponent: () => ProfileTabs };

/**
 * `satisfies` checks the entries against Routes but keeps the exact route names in the type.
 */
export const profileRoutes = {
  Settings: { getComponent: () => SettingsScreen, options: { headerShown: false } },
  Terms: { getComponent: () => TermsScreen },
  Policy: { getComponent: () => PolicyScreen },
  Certificate: { getComponent: () => CertificateScreen },
} satisfies Routes;
