import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

import { ProfileAvatar } from './ProfileAvatar';

interface ProfileHeaderProps {
  /** Laid over the top edge, beside the avatar. */
  buttons: ReactNode;
  onAvatarPress: () => void;
}

export function ProfileHeader({ buttons, onAvatarPress }: ProfileHeaderProps) {
  return (
    <>
      <StatusBarSpacer safeSpace screenOrientation={useScreenOrientation()} />
      <View style={styles.block}>
        <View style={styles.buttons}>{buttons}</View>
        <ProfileAvatar onAvatarPress={onAvatarPress} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  block: {
    paddingHorizontal: metrics.PAGE_PADDING,
    paddingTop: metrics.GRIDx4,
    paddingBottom: metrics.GRIDx3,
  },
  buttons: {
    position: 'absolute',
    zIndex: 1,
    top: metrics.GRIDx4,
    start: metrics.PAGE_PADDING,
    end: metrics.PAGE_PADDING,
    flexDirection: 'row',
    pointerEvents: 'box-none',
  },
});
