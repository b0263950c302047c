import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import { TimedProgressBar } from './TimedProgressBar';

export function ScormSavingOverlay({ duration }: { duration: number }) {
  const { primary } = useColors();
  return (
    <View style={[StyleSheet.absoluteFill, styles.overlay]}>
      <View role="status" style={[metrics.getReadableWidthStyle(), styles.column]}>
        <ThemedText weight="bold" align="center">
          {i18n.t('progress_saving')}
        </ThemedText>
        <TimedProgressBar
          duration={duration}
          height={8}
          barColor={primary}
          backgroundColor="rgba(50,50,93,0.04)"
          rounded
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.white },
  column: { gap: metrics.GRIDx3 },
});
