import { StyleSheet, View } from 'react-native';

import type { Id } from '#/core/api/values';
import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { useAppSelector } from '#/core/store/hooks';

import { isUserOnlineSelector } from '../../selectors/records';

interface UserStatusDotProps {
  userId?: Id;
  size: number;
  offlineIconWeight?: number;
}

const circle = (size: number) => ({ width: size, height: size, borderRadius: size / 2 });

/** Shows at the lower corner of an avatar whether the user is online. */
export function UserStatusDot({ userId, size, offlineIconWeight = 1 }: UserStatusDotProps) {
  const isOnline = useAppSelector(state => isUserOnlineSelector(state, userId));
  const look = isOnline ? styles.online : [styles.offline, { borderWidth: offlineIconWeight }];
  return (
    <View
      role="img"
      aria-label={i18n.t(isOnline ? 'users_connected' : 'users_disconnected')}
      style={[styles.ring, circle(size + 1)]}
    >
      <View style={[circle(size), look]} />
    </View>
  );
}

const styles = StyleSheet.create({
  ring: {
    position: 'absolute',
    bottom: -2,
    end: -2,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.white,
    backgroundColor: colors.white,
  },
  online: { backgroundColor: colors.pistachio },
  offline: { backgroundColor: colors.white, borderColor: colors.cadetBlue },
});
