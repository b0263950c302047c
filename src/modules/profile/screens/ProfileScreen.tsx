/*
 * Loads the profile when it opens and shows it as a header above a scrolling column of cards.
 * Flags in the store decide what is visible: loading and error go to `ListFrame`, refreshing to
 * the scroll view, and the opening of a certificate to a loader over the whole screen. The screen
 * passes no profile data down; it dispatches actions and lays out the components.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { appCustomization } from '#/core/config/appCustomization';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useRefreshOnReturn } from '#/core/navigation/useRefreshOnReturn';
import { fetchProfile, refreshProfile, refreshProfileSilently } from '#/core/profile/profileActions';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { HiddenTitle } from '#/kit/accessibility/HiddenText';
import { IconButton } from '#/kit/buttons/IconButton';
import type { BottomSheetHandle } from '#/kit/dialogs/BottomSheet';
import { FadeIn } from '#/kit/feedback/FadeIn';
import { Separator } from '#/kit/images/Separator';
import { ListFrame } from '#/kit/lists/ListFrame';
import { ScrollView } from '#/kit/lists/ScrollView';
import { OverlayLoader } from '#/kit/overlays/OverlayLoader';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { useSideInset } from '#/kit/theme/useSideInset';

import { PictureSheet } from '../components/PictureSheet';
import { ProfileAccomplishments } from '../components/ProfileAccomplishments';
import { ProfileLegalDocumentsCard, ProfileObjectivesCard } from '../components/ProfileCards';
import { ProfileHeader } from '../components/ProfileHeader';
import { ProfileBadges, ProfileGroups } from '../components/ProfileImageLists';
import { PROFILE_FLAGS } from '../constants';

/**
 * Created once, outside the component, so that every render passes the same selector to
 * `useAppSelector`.
 */
const isLoadingSelector = createFlagSelector(PROFILE_FLAGS.loading, true);

const ICON = { size: 22, color: colors.baliHaiGrey };

/**
 * Shared by the normal header and the one shown over an error, so both offer the same way to the
 * settings.
 */
const HeaderButtons = () => (
  <View style={styles.buttons}>
    <IconButton
      {...ICON}
      name="notif"
      accessibilityLabel={i18n.t('notifications')}
      onPress={() => NavigationService.navigate('Notifications')}
    />
    <IconButton
      {...ICON}
      name="settings"
      accessibilityLabel={i18n.t('settings')}
      onPress={() => NavigationService.navigate('Settings')}
    />
  </View>
);

export function ProfileScreen() {
  const dispatch = useAppDispatch();
  const isLoading = useAppSelector(isLoadingSelector);
  const isError = useFlag(PROFILE_FLAGS.error);
  const isRefreshing = useFlag(PROFILE_FLAGS.refreshing);
  const isOpeningCertificate = useFlag(PROFILE_FLAGS.openingCertificate);
  const sideInset = useSideInset();
  // The sheet is opened through this ref, without state, so a tap on the avatar doesn't render the
  // screen again.
  const pictureSheet = useRef<BottomSheetHandle>(null);

  // Runs when the screen mounts. The stack keeps this screen mounted below the settings, so coming
  // back from there doesn't run it again; that case is left to the hook below.
  useEffect(() => {
    dispatch(fetchProfile());
  }, [dispatch]);
  useRefreshOnReturn(() => dispatch(refreshProfileSilently()));

  // `PictureSheet` and `OverlayLoader` stay outside `ListFrame`, so they don't depend on what the
  // frame shows. The header over the error gets no `onAvatarPress`, so the picture can't be
  // changed from there, and it disappears as soon as a retry sets the loading flag. The side inset
  // is added to the inner parts and not to the screen, so the separator and the grey background
  // still reach both edges.
  return (
    <View style={styles.screen}>
      {(isLoading || isError) && <HiddenTitle title={i18n.t('profile')} />}
      <ListFrame
        isLoading={isLoading}
        isError={isError}
        errorIcon="user"
        onRetry={() => dispatch(fetchProfile())}
      >
        <View style={{ paddingHorizontal: sideInset }}>
          <ProfileHeader buttons={<HeaderButtons />} onAvatarPress={() => pictureSheet.current?.show()} />
        </View>
        <Separator height={1} color={colors.divider} />
        <ScrollView
          style={commonStyles.greyScreen}
          contentContainerStyle={[styles.content, { paddingHorizontal: metrics.PAGE_PADDING + sideInset }]}
          refreshing={isRefreshing}
          onRefresh={() => dispatch(refreshProfile())}
        >
          <FadeIn fromBelow duration={500} style={commonStyles.column}>
            <ProfileGroups />
            <ProfileAccomplishments />
            <ProfileObjectivesCard />
            {appCustomization.modules.profile.displayLegalDocuments && <ProfileLegalDocumentsCard />}
            <ProfileBadges />
          </FadeIn>
        </ScrollView>
      </ListFrame>
      {/* Settings hold the only way to sign out, so a failed fetch must not hide them. */}
      {isError && !isLoading && (
        <View style={[styles.overError, { paddingHorizontal: sideInset }]}>
          <ProfileHeader buttons={<HeaderButtons />} />
        </View>
      )}
      <PictureSheet ref={pictureSheet} />
      <OverlayLoader show={isOpeningCertificate} />
    </View>
  );
}

/**
 * `overError` is taken out of the layout, so the header lies on top of the error and doesn't push
 * it down. `start`, `end` and `marginStart` follow the reading direction, so the buttons move to
 * the left edge in a right-to-left language.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  buttons: { flexDirection: 'row', gap: metrics.GRIDx5, marginStart: 'auto' },
  overError: { position: 'absolute', top: 0, start: 0, end: 0 },
  content: { paddingTop: metrics.PAGE_PADDING },
});
