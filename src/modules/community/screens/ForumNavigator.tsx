import { createDrawerNavigator, type DrawerNavigationOptions } from '@react-navigation/drawer';
import { StyleSheet } from 'react-native';

import { colors, OVERLAY_COLOR } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import type { CommunityDrawerParams } from '#/core/navigation/routes';
import { device } from '#/platform/device';

import { TABLET_MENU_WIDTH } from '../components/layout';
import { CommunityMenu } from '../components/menu/CommunityMenu';
import { SCREEN_TALK_1, SCREEN_TALK_2, SCREEN_TALK_LOADING, USER_SEARCH_SCREEN } from '../constants';
import { CommunityLoadingScreen } from './CommunityLoadingScreen';
import { TalkScreen } from './TalkScreen';
import { UserSearchScreen } from './UserSearchScreen';

const Drawer = createDrawerNavigator<CommunityDrawerParams>();

/** The drawer takes no separate opacity: 0xb3 is the dialogs' 0.7. */
const OVERLAY_ALPHA = 'b3';

// In browsers the permanent drawer sits in a row that is mirrored already, so "left" is the start side.
const isMirroredByLayout = device.isTablet && device.system === 'web';

const getScreenOptions = (): DrawerNavigationOptions => ({
  headerShown: false,
  overlayColor: OVERLAY_COLOR + OVERLAY_ALPHA,
  overlayAccessibilityLabel: i18n.t('close'),
  drawerPosition: isRTLMode() && !isMirroredByLayout ? 'right' : 'left',
  ...(device.isTablet && {
    drawerType: 'permanent',
    drawerStyle: [styles.menu, isRTLMode() && isMirroredByLayout && styles.mirroredEdge],
  }),
});

const renderMenu = () => <CommunityMenu />;

export const ForumNavigator = () => (
  <Drawer.Navigator backBehavior="none" drawerContent={renderMenu} screenOptions={getScreenOptions}>
    <Drawer.Screen name={SCREEN_TALK_LOADING} component={CommunityLoadingScreen} />
    <Drawer.Screen name={SCREEN_TALK_1} component={TalkScreen} />
    <Drawer.Screen name={SCREEN_TALK_2} component={TalkScreen} />
    <Drawer.Screen name={USER_SEARCH_SCREEN} component={UserSearchScreen} />
  </Drawer.Navigator>
);

const styles = StyleSheet.create({
  menu: { width: TABLET_MENU_WIDTH, borderColor: colors.catskillWhite },
  // The library draws the edge of a "left" drawer on its right, which is the window's edge here.
  mirroredEdge: { borderRightWidth: 0, borderLeftWidth: StyleSheet.hairlineWidth },
});
