import {
  BottomTabBar,
  type BottomTabBarProps,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { appCustomization } from '#/core/config/appCustomization';
import { debugConfig } from '#/core/config/debugConfig';
import { i18n } from '#/core/i18n/i18n';
import type { MainTabParams } from '#/core/navigation/routes';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { useColors, useCustomization } from '#/kit/theme/customization';
import { useFontStyles } from '#/kit/theme/fonts';
import { fontsScales } from '#/kit/theme/fontsScales';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { catalogTab } from '#/modules/catalog/routes';
import { totalUnreadMessagesCountToDisplaySelector } from '#/modules/community';
import { communityTab } from '#/modules/community/routes';
import { homeTab } from '#/modules/dashboard/routes';
import { profileTab } from '#/modules/profile/routes';
import { sprintTab } from '#/modules/sprint/routes';
import { device } from '#/platform/device';
import { withMain } from '#/root/navigation/ScreenMain';
import type { TextKey } from '#/translations/table';

type TabName = keyof MainTabParams;

const tabTitleKeys: Record<TabName, TextKey> = {
  Home: 'my_activity',
  Forum: 'community',
  SprintLaunch: 'sprint',
  CatalogStack: 'catalog',
  ProfileTabs: 'profile',
};

const tabIconNames: Record<TabName, IconName> = {
  Home: 'home',
  Forum: 'forum',
  SprintLaunch: 'module-enquete',
  CatalogStack: 'tome',
  ProfileTabs: 'user',
};

const { displayTitle } = appCustomization.modules.mainNav;

const Tab = createBottomTabNavigator<MainTabParams>();

const renderTabBar = (props: BottomTabBarProps) => (
  <View role="navigation">
    <BottomTabBar {...props} />
  </View>
);

/** The bottom tabs that the company has enabled. */
export const MainTabs = () => {
  const { communityActivated, sprintActivated, catalogActivated } = useCustomization();
  const unread = useAppSelector(totalUnreadMessagesCountToDisplaySelector);
  const isConnected = useAppSelector(isConnectedSelector);
  const { primary } = useColors();
  const { regular } = useFontStyles();

  return (
    <Tab.Navigator
      initialRouteName={debugConfig.MAIN_ENTRY_SCREEN || 'Home'}
      screenLayout={withMain}
      tabBar={renderTabBar}
      // Offline, the connection banner below covers the home indicator.
      safeAreaInsets={isConnected ? undefined : { bottom: 0 }}
      screenOptions={({ route: { name } }) => ({
        headerShown: false,
        title: i18n.t(tabTitleKeys[name]),
        tabBarAccessibilityLabel: i18n.t(tabTitleKeys[name]),
        tabBarIcon: props => <Icon name={tabIconNames[name]} {...props} />,
        tabBarActiveTintColor: primary,
        tabBarInactiveTintColor: colors.heatherGrey,
        tabBarShowLabel: displayTitle,
        tabBarIconStyle: !displayTitle && styles.loneIcon,
        tabBarLabelStyle: regular,
        tabBarAllowFontScaling: false,
        // Android's keyboard would push the bar up, which leaves no room for a message on a phone in landscape.
        tabBarHideOnKeyboard: device.system === 'android',
        tabBarBadgeStyle: [styles.badge, !displayTitle && styles.loneIconBadge, regular],
      })}
    >
      <Tab.Screen name="Home" {...homeTab} />
      {communityActivated && (
        <Tab.Screen
          name="Forum"
          {...communityTab}
          options={
            unread
              ? { tabBarBadge: unread, tabBarAccessibilityLabel: `${i18n.t('community')}, ${unread}` }
              : {}
          }
        />
      )}
      {sprintActivated && <Tab.Screen name="SprintLaunch" {...sprintTab} />}
      {catalogActivated && <Tab.Screen name="CatalogStack" {...catalogTab} />}
      <Tab.Screen name="ProfileTabs" {...profileTab} />
    </Tab.Navigator>
  );
};

const styles = StyleSheet.create({
  // Centres the icon; the navigator leaves room for a label.
  loneIcon: { height: '100%' },
  badge: {
    // Offset so that a two-digit count doesn't cover the icon.
    start: 16,
    end: 'auto',
    top: -4,
    backgroundColor: colors.red,
    fontSize: fontsScales.s.fontSize,
  },
  loneIconBadge: { top: 1 },
});
