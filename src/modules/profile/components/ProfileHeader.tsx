import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { StatusBarSpacer } from '#/kit/headers/StatusBarSpacer';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

import { ProfileAvatar } from './ProfileAvatar';

interface ProfileHeaderProps {
  /** Laid over the top edge, beside the avatar. */
  buttons: ReactNode;
  /** Without it only the buttons are shown. */
  onAvatarPress?: () => void;
}

export function ProfileHeader({ buttons, onAvatarPress }: ProfileHeaderProps) {
  return (
    <>
      <StatusBarSpacer safeSpace screenOrientation={useScreenOrientation()} />
      <View style={styles.block}>
        <View style={styles.buttons}>{buttons}</View>
        {onAvatarPress && <ProfileAvatar onAvatarPress={onAvatarPress} />}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  block: {
    paddingHorizontal: metrics.PAGE_PADDING,
    paddingTop: metrics.GRIDx4,
    paddingBottom: metrics.GRIDx3,
    // Android ignores touches on a child that sticks out of its parent.
    minHeight: metrics.GRIDx4 + 44,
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
