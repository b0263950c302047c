import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { Touchable } from '#/kit/buttons/Touchable';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import type { PrerequisiteRow } from '../../formatters/training';
import { trainingPrerequisitesForDialogGenerator } from '../../selectors/registration';
import { useTrainingData } from '../../selectors/useTrainingData';
import { TrainingDialog, type TrainingDialogProps } from './TrainingDialog';

const IMAGE_SIZE = device.isTablet ? 80 : 60;

function PrerequisiteItem({ trainingId, trainingTitle, imageUrl, isAccessible, isDone }: PrerequisiteRow) {
  return (
    <Touchable
      disabled={!isAccessible}
      onPress={() => NavigationService.replace('CatalogTraining', { trainingId, title: trainingTitle })}
      style={styles.card}
    >
      <ImageWithPlaceholder
        source={imageUrl ? { uri: imageUrl } : null}
        placeholderIconName="school"
        width={IMAGE_SIZE}
        height={IMAGE_SIZE}
        borderRadius={metrics.BORDER_RADIUS}
      />
      <View style={styles.texts}>
        <ThemedText weight="bold" numberOfLines={2} useDefaultLineHeight>
          {trainingTitle}
        </ThemedText>
        <ThemedText
          size="s"
          weight="bold"
          color={isDone ? colors.green : colors.yellowOrange}
          useDefaultLineHeight
        >
          {i18n.t(isDone ? 'step_sub_finished' : 'step_sub_to_do')}
        </ThemedText>
      </View>
      {!isAccessible && (
        <ThemedText size="s" color={colors.ravenGrey} useDefaultLineHeight style={styles.notice}>
          {i18n.t('prerequisites_not_accessible')}
        </ThemedText>
      )}
    </Touchable>
  );
}

export function PrerequisitesDialog({ trainingId, ...visibility }: TrainingDialogProps) {
  const prerequisites = useTrainingData(trainingPrerequisitesForDialogGenerator, trainingId);
  return (
    <TrainingDialog {...visibility} title={i18n.t('training_prerequisites')} useDynamicHeight>
      <View style={styles.list}>
        {prerequisites.map(prerequisite => (
          <PrerequisiteItem key={prerequisite.trainingId} {...prerequisite} />
        ))}
      </View>
    </TrainingDialog>
  );
}

const styles = StyleSheet.create({
  list: { gap: metrics.GRIDx2 },
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: metrics.GRIDx3,
    rowGap: metrics.GRIDx2,
    padding: metrics.CARD_PADDING,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
  },
  notice: { width: '100%' },
  texts: { flex: 1, gap: 2 },
});
