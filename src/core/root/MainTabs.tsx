import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { ComponentType } from 'react';

import colors from '#/core/colors';
import { appCustomization } from '#/core/config/appCustomization';
import { debugConfig } from '#/core/config/debugConfig';
import i18n from '#/core/i18n/i18n';
import type { MainTabParams } from '#/core/navigation/routes';
import { PlaceholderScreen } from '#/core/root/PlaceholderScreen';
import { useAppSelector } from '#/core/store/hooks';
import { useColors, useCustomization } from '#/kit/theme/customization';
import { useFontStyles } from '#/kit/theme/fonts';
import { fontsScales, Icon, type IconName } from '#/kit/theme/Icon';
import { totalUnreadMessagesCountToDisplaySelector } from '#/modules/community';
import type { TextKey } from '#/translations/table';

type TabName = keyof MainTabParams;

export const tabTitleKeys: Record<TabName, TextKey> = {
  Home: 'my_activity',
  Forum: 'community',
  SprintLaunch: 'sprint',
  CatalogStack: 'catalog',
  ProfileTabs: 'profile',
};

export const tabIconNames: Record<TabName, IconName> = {
  Home: 'home',
  Forum: 'forum',
  SprintLaunch: 'module-enquete',
  CatalogStack: 'tome',
  ProfileTabs: 'user',
};

const tabScreens: Record<TabName, ComponentType> = {
  Home: PlaceholderScreen,
  Forum: PlaceholderScreen,
  SprintLaunch: PlaceholderScreen,
  CatalogStack: PlaceholderScreen,
  ProfileTabs: PlaceholderScreen,
};

const Tab = createBottomTabNavigator<MainTabParams>();

/** The tabs that the tenant has switched on. */
const useTabNames = (): TabName[] => {
  const { communityActivated, sprintActivated, catalogActivated } = useCustomization();
  const isOn: Record<TabName, boolean> = {
    Home: true,
    Forum: communityActivated,
    SprintLaunch: sprintActivated,
    CatalogStack: catalogActivated,
    ProfileTabs: true,
  };
  const names = Object.keys(tabScreens) as TabName[];
  return names.filter(name => isOn[name]);
};

export const MainTabs = () => {
  const unread = useAppSelector(totalUnreadMessagesCountToDisplaySelector);
  const { primary } = useColors();
  const { regular } = useFontStyles();

  return (
    <Tab.Navigator
      initialRouteName={debugConfig.MAIN_ENTRY_SCREEN || 'Home'}
      screenOptions={{
        headerShown: false,
        tabBarActiveTintColor: primary,
        tabBarInactiveTintColor: colors.heatherGrey,
        tabBarShowLabel: appCustomization.modules.mainNav.displayTitle,
        tabBarLabelStyle: regular,
        tabBarBadgeStyle: { backgroundColor: colors.red, fontSize: fontsScales.s.fontSize },
      }}
    >
      {useTabNames().map(name => (
        <Tab.Screen
          key={name}
          name={name}
          component={tabScreens[name]}
          options={{
            title: i18n.t(tabTitleKeys[name]),
            tabBarAccessibilityLabel: i18n.t(tabTitleKeys[name]),
            tabBarIcon: ({ color, size }) => <Icon name={tabIconNames[name]} color={color} size={size} />,
            tabBarBadge: name === 'Forum' && unread ? unread : undefined,
          }}
        />
      ))}
    </Tab.Navigator>
  );
};
