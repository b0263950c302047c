import { memo, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { systemColors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { IconButton } from '#/kit/buttons/IconButton';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

interface InfoBannerProps {
  text: string;
  onDismiss?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
}

const { background, primary } = systemColors.alert.info;

/** Once closed, stays hidden until its screen remounts. */
export const InfoBanner = memo(function InfoBanner({ text, onDismiss, containerStyle }: InfoBannerProps) {
  const [isDismissed, setIsDismissed] = useState(false);
  if (isDismissed) return null;

  const dismiss = () => {
    setIsDismissed(true);
    onDismiss?.();
  };
  return (
    <View style={[styles.box, containerStyle]}>
      <ThemedText color={primary} useDefaultLineHeight style={styles.text}>
        {text}
      </ThemedText>
      <IconButton
        name="fail"
        size={12}
        color={primary}
        accessibilityLabel={i18n.t('close')}
        onPress={dismiss}
        style={styles.close}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx2,
    padding: metrics.GRIDx3,
    borderWidth: 1,
    borderColor: primary,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: background,
  },
  text: { flex: 1 },
  close: { alignSelf: 'flex-start' },
});
