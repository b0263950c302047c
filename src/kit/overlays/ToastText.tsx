import { StyleSheet, View } from 'react-native';

import { systemColors } from '#/core/colors';
import type { ToastType } from '#/core/services/ToastService';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

interface ToastTextProps {
  type?: ToastType;
  text?: string;
}

export function ToastText({ type = 'info', text = '' }: ToastTextProps) {
  const { background, primary } = systemColors.alert[type];
  return (
    <View style={[styles.box, { backgroundColor: background, borderColor: primary }]}>
      <ThemedText color={primary} useDefaultLineHeight>
        {text}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { padding: metrics.GRIDx3, borderRadius: metrics.BORDER_RADIUS, borderWidth: 1 },
});
