import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

export function TrainingInfoSection({ title, content }: { title: string; content: ReactNode }) {
  return (
    <View style={styles.section}>
      <ThemedText role="heading" size="m" weight="medium" numberOfLines={1} useDefaultLineHeight>
        {title}
      </ThemedText>
      {content}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: metrics.GRIDx2 },
});
