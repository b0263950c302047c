import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { createTapGuard } from '#/kit/buttons/createTapGuard';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { HeadingText } from '#/kit/text/HeadingText';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

interface ShareTrainingButtonProps {
  hasShare: boolean;
  isSharing: boolean;
  isPending: boolean;
  onShare: () => void;
  onCancel: () => void;
}

export function ShareTrainingButton({
  hasShare,
  isSharing,
  isPending,
  onShare,
  onCancel,
}: ShareTrainingButtonProps) {
  const { primary } = useColors();
  const isConnected = useAppSelector(isConnectedSelector);
  // "Cancel" takes the place of "Share".
  const [onFirstTap] = useState(createTapGuard);

  if (hasShare) {
    return (
      <View style={styles.box}>
        <HeadingText type="more">{i18n.t('shared').toUpperCase()}</HeadingText>
        <Icon name="done" size={14} color={primary} />
      </View>
    );
  }
  if (isSharing || isPending) {
    return (
      <Touchable
        accessibilityLabel={i18n.t(isSharing ? 'loading' : 'cancel')}
        disabled={isSharing}
        onPress={() => onFirstTap(onCancel)}
        style={[styles.box, styles.outlined, { borderColor: primary }]}
      >
        <ThemedSpinner size="small" />
        {!isSharing && <HeadingText type="more">{i18n.t('cancel').toUpperCase()}</HeadingText>}
      </Touchable>
    );
  }
  return <Button text={i18n.t('share')} disabled={!isConnected} onPress={() => onFirstTap(onShare)} />;
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx1,
    minWidth: 20 * metrics.GRIDx1,
    height: metrics.BUTTON_HEIGHT,
    paddingHorizontal: metrics.GRIDx2,
  },
  outlined: { borderWidth: 1, borderRadius: metrics.BUTTON_HEIGHT / 2 },
});
