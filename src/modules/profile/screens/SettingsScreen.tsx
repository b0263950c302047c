/*
 * Shows the profile header with a back arrow above two tabs, one for personal information and one
 * for settings. The tabs open no dialogs themselves: they call back to this screen, which holds
 * the open state of each form and passes it down as `show`. The picture sheet is opened through a
 * ref instead.
 */
import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { NavigationService } from '#/core/navigation/NavigationService';
import { IconButton } from '#/kit/buttons/IconButton';
import type { BottomSheetHandle } from '#/kit/dialogs/BottomSheet';
import { ScreenTabView } from '#/kit/tabs/ScreenTabView';
import { useSideInset } from '#/kit/theme/useSideInset';

import { PictureSheet } from '../components/PictureSheet';
import { ProfileHeader } from '../components/ProfileHeader';
import { MyInformationTab } from '../components/settings/MyInformationTab';
import { PasswordChangedSheet } from '../components/settings/PasswordChangedSheet';
import { SettingsTab } from '../components/settings/SettingsTab';
import { ChangePasswordDialog } from '../forms/ChangePasswordDialog';
import { EditProfileDialog } from '../forms/EditProfileDialog';

/**
 * A function and not a constant, so that the titles are translated when the screen mounts and not
 * when the module loads.
 */
const getTabs = () => [
  { key: 'myInformation', title: i18n.t('my_information') },
  { key: 'settings', title: i18n.t('settings') },
];

/**
 * Back points to the right in a right-to-left language, so the icon has to be chosen by direction.
 */
const BackArrow = () => (
  <IconButton
    name={isRTLMode() ? 'arrow-right' : 'arrow-left'}
    size={20}
    color={colors.baliHaiGrey}
    accessibilityLabel={i18n.t('back')}
    onPress={NavigationService.goBack}
  />
);

export function SettingsScreen() {
  const { width } = useWindowDimensions();
  const sideInsets = { paddingHorizontal: useSideInset() };
  // `getTabs` is passed without being called, so React runs it for the first render only. The tab
  // view then gets the same array each time, and the titles keep their language until the screen
  // is mounted again.
  const [routes] = useState(getTabs);
  const [index, setIndex] = useState(0);
  const [isEditingProfile, setIsEditingProfile] = useState(false);
  const [isChangingPassword, setIsChangingPassword] = useState(false);
  const pictureSheet = useRef<BottomSheetHandle>(null);

  // The dialogs and sheets are siblings of the padded view, so the side insets don't narrow them,
  // and they don't depend on which tab is rendered. Any route key other than `settings` gets the
  // information tab, so a third tab needs a case of its own in `renderScene`.
  return (
    <View style={styles.screen}>
      <View style={[styles.screen, sideInsets]}>
        <ProfileHeader buttons={<BackArrow />} onAvatarPress={() => pictureSheet.current?.show()} />
        <ScreenTabView
          lazy
          navigationState={{ index, routes }}
          onIndexChange={setIndex}
          initialLayout={{ width }}
          renderScene={({ route }) =>
            route.key === 'settings' ? (
              <SettingsTab onChangePassword={() => setIsChangingPassword(true)} />
            ) : (
              <MyInformationTab onEdit={() => setIsEditingProfile(true)} />
            )
          }
        />
      </View>
      <EditProfileDialog show={isEditingProfile} onClose={() => setIsEditingProfile(false)} />
      <ChangePasswordDialog show={isChangingPassword} onClose={() => setIsChangingPassword(false)} />
      <PasswordChangedSheet />
      <PictureSheet ref={pictureSheet} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colors.white } });
