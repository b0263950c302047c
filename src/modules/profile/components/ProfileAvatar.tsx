import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { userSelector } from '#/core/profile/profileSelectors';
import { useAppSelector, useFlag } from '#/core/store/hooks';
import { HiddenText } from '#/kit/accessibility/HiddenText';
import { Touchable } from '#/kit/buttons/Touchable';
import { Loader } from '#/kit/feedback/Loader';
import { Avatar } from '#/kit/images/Avatar';
import { ThemedText } from '#/kit/text/ThemedText';
import { animate } from '#/kit/theme/animate';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';
import { PROFILE_FLAGS } from '../constants';

const AVATAR_SIZE = device.isTablet ? 150 : 100;
const CAMERA_SIZE = device.isTablet ? 34 : 28;

function useBounceIn() {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const bounce = animate(progress, {
      toValue: 1,
      duration: 500,
      delay: 200,
      easing: Easing.out(Easing.back(1.7)),
      isInteraction: false,
    });
    bounce.start();
    return () => bounce.stop();
  }, [progress]);
  return {
    opacity: progress.interpolate({ inputRange: [0, 1], outputRange: [0, 1], extrapolate: 'clamp' }),
    transform: [{ scale: progress.interpolate({ inputRange: [0, 1], outputRange: [0.3, 1] }) }],
  };
}

export function ProfileAvatar({ onAvatarPress }: { onAvatarPress: () => void }) {
  const { img, firstname, lastname, displayName } = useAppSelector(userSelector);
  const isImgLoading = useFlag(PROFILE_FLAGS.uploadingPicture);
  const { primary } = useColors();
  const entrance = useBounceIn();
  // A phone in landscape needs the height for the content below.
  const isRow = metrics.isLandscape(useScreenOrientation()) && !device.isTablet;

  return (
    <Animated.View style={[styles.column, isRow && styles.row, entrance]}>
      <View style={styles.square}>
        {isImgLoading ? (
          <Loader />
        ) : (
          <Touchable onPress={onAvatarPress}>
            <HiddenText>{i18n.t('upload_image')}</HiddenText>
            <Avatar width={AVATAR_SIZE} imageUrl={img} firstName={firstname} lastName={lastname} />
            <View style={[styles.camera, { backgroundColor: primary }]}>
              <Icon name="camera" size={12} color={colors.white} />
            </View>
          </Touchable>
        )}
      </View>
      <ThemedText
        role="heading"
        aria-level={1}
        size="l"
        weight="bold"
        align="center"
        numberOfLines={2}
        useDefaultLineHeight
      >
        {displayName}
      </ThemedText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: metrics.GRIDx2 },
  row: { flexDirection: 'row', justifyContent: 'center', marginVertical: -metrics.GRIDx2 },
  square: { width: AVATAR_SIZE, height: AVATAR_SIZE },
  camera: {
    position: 'absolute',
    bottom: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
    width: CAMERA_SIZE,
    height: CAMERA_SIZE,
    borderRadius: CAMERA_SIZE / 2,
    borderWidth: 2,
    borderColor: colors.white,
  },
});
