/*
 * Puts the profile and the settings in one stack, which opens with `Profile` because it comes
 * first.
 */
import { createStackNavigator } from '@react-navigation/stack';

import { i18n } from '#/core/i18n/i18n';
import type { ProfileStackParams } from '#/core/navigation/routes';
import { tabStackOptions } from '#/kit/headers/screenOptions';

import { ProfileScreen } from './ProfileScreen';
import { SettingsScreen } from './SettingsScreen';

const Stack = createStackNavigator<ProfileStackParams>();

/**
 * The titles are translated while rendering; at module level they would be fixed before a language
 * may have been chosen.
 */
export const ProfileTabs = () => (
  <Stack.Navigator screenOptions={tabStackOptions}>
    <Stack.Screen name="Profile" component={ProfileScreen} options={{ title: i18n.t('profile') }} />
    <Stack.Screen name="Settings" component={SettingsScreen} options={{ title: i18n.t('settings') }} />
  </Stack.Navigator>
);
