import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useGeneratedSelector } from '#/core/store/hooks';
import { Avatar } from '#/kit/images/Avatar';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { trainingDesignersGenerator } from '#/modules/learning';

import { TrainingInfoSection } from './TrainingInfoSection';

export function TrainingDesigners({ trainingId }: { trainingId: number }) {
  const designers = useGeneratedSelector(trainingDesignersGenerator, { trainingId });
  if (designers.length === 0) return null;
  return (
    <TrainingInfoSection
      title={i18n.t('designers')}
      content={designers.map(({ userId, displayName, ...person }, position) => (
        <View key={userId ?? `position-${position}`} style={styles.row}>
          <Avatar width={40} {...person} />
          <ThemedText numberOfLines={1} style={styles.name}>
            {displayName}
          </ThemedText>
        </View>
      ))}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx3 },
  name: { flex: 1 },
});
