import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack';

import { i18n } from '#/core/i18n/i18n';
import type { ProfileStackParams } from '#/core/navigation/routes';

import { ProfileScreen } from './ProfileScreen';
import { SettingsScreen } from './SettingsScreen';

const Stack = createStackNavigator<ProfileStackParams>();

// Without `flex: 1`, a screen grows with its content in the browser.
const options: StackNavigationOptions = { headerShown: false, cardStyle: { flex: 1 } };

export const ProfileTabs = () => (
  <Stack.Navigator screenOptions={options}>
    <Stack.Screen name="Profile" component={ProfileScreen} options={{ title: i18n.t('profile') }} />
    <Stack.Screen name="Settings" component={SettingsScreen} options={{ title: i18n.t('settings') }} />
  </Stack.Navigator>
);
