import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppSelector } from '#/core/store/hooks';
import { BackButton } from '#/kit/buttons/BackButton';
import { Touchable } from '#/kit/buttons/Touchable';
import { formatBadgeNumber, NumberBadge } from '#/kit/feedback/NumberBadge';
import { Header } from '#/kit/headers/Header';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { device } from '#/platform/device';

import { totalUnreadMessagesCountSelector } from '../../selectors/records';

interface TalkHeaderProps {
  title?: string;
  isOnline?: boolean;
  /** Replaces the menu button with a back arrow. */
  onBackPress?: () => void;
  onInfoPress?: () => void;
  onMembersPress?: () => void;
  membersListTitle?: string;
}

const MAX_BADGE_COUNT = 9;

interface HeaderButtonProps {
  icon: IconName;
  label?: string;
  badgeCount?: number;
  onPress: () => void;
}

const HeaderButton = ({ icon, label, badgeCount, onPress }: HeaderButtonProps) => (
  <Touchable accessibilityLabel={label} hitSlop={0} onPress={onPress} style={styles.button}>
    <View>
      <Icon name={icon} size={20} color={colors.baliHaiGrey} />
      <NumberBadge number={badgeCount} maxNumber={MAX_BADGE_COUNT} size={14} containerStyle={styles.badge} />
    </View>
  </Touchable>
);

function MenuButton() {
  const unread = useAppSelector(totalUnreadMessagesCountSelector);
  const title = i18n.t('community');
  return (
    <HeaderButton
      icon="menu"
      label={unread > 0 ? `${title}, ${formatBadgeNumber(unread, MAX_BADGE_COUNT)}` : title}
      badgeCount={unread}
      onPress={NavigationService.toggleDrawer}
    />
  );
}

export const TalkHeader = memo(function TalkHeader({
  title,
  isOnline,
  onBackPress,
  onInfoPress,
  onMembersPress,
  membersListTitle,
}: TalkHeaderProps) {
  const leftButton = onBackPress ? <BackButton onPress={onBackPress} /> : <MenuButton />;
  return (
    <Header
      title={title?.toUpperCase()}
      isOnline={isOnline}
      headerLeft={device.isTablet ? null : leftButton}
      headerRight={
        <>
          {onInfoPress && (
            <HeaderButton icon="info-circle" label={i18n.t('more_details')} onPress={onInfoPress} />
          )}
          {onMembersPress && (
            <HeaderButton icon="members" label={membersListTitle} onPress={onMembersPress} />
          )}
        </>
      }
    />
  );
});

const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  badge: { position: 'absolute', bottom: -8, end: -8 },
});
