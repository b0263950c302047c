import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { StatusBadge } from '#/kit/feedback/StatusBadge';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { downloadSessions, downloadStep, stepRowSelector, type StepsTabRow } from '#/modules/learning';

import { StepStatusIcon, StepSyncingIcon } from './StepIcons';

interface TrainingStepRowProps {
  trainingId: number;
  item: StepsTabRow;
}

const openRow = (trainingId: number, { id, type, title, moduleTitle }: StepsTabRow) => {
  if (type === 'sessions')
    NavigationService.navigate('Sessions', { trainingId, moduleId: id, title: moduleTitle });
  else NavigationService.navigate('Step', { trainingId, stepId: id, title, stepType: type });
};

function DownloadButton({ trainingId, item }: TrainingStepRowProps) {
  const dispatch = useAppDispatch();
  const { id, type } = item;
  const isDownloading = item.downloadState === 'in_progress';
  const isDownloaded = item.downloadState === 'terminated';
  const label = `${i18n.t('download')}: ${item.moduleTitle ?? item.title}`;
  return (
    <Touchable
      accessibilityLabel={isDownloaded ? `${label} (${i18n.t('completed')})` : label}
      aria-busy={isDownloading}
      disabled={!item.canDownload}
      onPress={() =>
        dispatch(type === 'sessions' ? downloadSessions(trainingId, id) : downloadStep(trainingId, id, type))
      }
      style={styles.download}
    >
      {isDownloading ? (
        <ThemedSpinner size="small" />
      ) : (
        <Icon name={item.dowwnloadIcon} size={22} color={item.dowwnloadIconColor} />
      )}
      {isDownloaded && (
        <View style={styles.check}>
          <Icon name="check-circle" size={13} color={item.dowwnloadIconColor} />
        </View>
      )}
    </Touchable>
  );
}

/** A step's row selects its own state, so that a change re-renders neither the list nor another row. */
export const TrainingStepRow = memo(function TrainingStepRow({
  trainingId,
  item: listed,
}: TrainingStepRowProps) {
  const item = useAppSelector(
    state => (listed.type !== 'sessions' && stepRowSelector(state, listed.id)) || listed,
  );
  const { title, subtitle, isScormSyncing } = item;
  return (
    <View style={[styles.row, !item.canAccessUI && styles.dimmed]}>
      <Touchable
        hitSlop={0}
        disabled={!item.canAccess}
        onPress={() => openRow(trainingId, item)}
        style={styles.main}
      >
        {isScormSyncing ? <StepSyncingIcon /> : <StepStatusIcon iconName={item.icon} done={item.iconDone} />}
        <View style={styles.texts}>
          <ThemedText weight="medium" useDefaultLineHeight>
            {title}
          </ThemedText>
          {subtitle ? (
            <ThemedText
              size="s"
              color={isScormSyncing ? colors.orange : colors.ravenGrey}
              useDefaultLineHeight
            >
              {subtitle}
            </ThemedText>
          ) : null}
        </View>
        <StatusBadge status={item.status} />
      </Touchable>
      <DownloadButton trainingId={trainingId} item={item} />
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    ...commonStyles.column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx2,
    paddingStart: metrics.PAGE_PADDING,
    paddingEnd: metrics.GRIDx2,
  },
  dimmed: { opacity: 0.5 },
  main: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx3,
    paddingVertical: metrics.GRIDx2,
  },
  texts: { flex: 1, gap: 2 },
  download: { alignItems: 'center', justifyContent: 'center', width: 44, height: 44 },
  check: { position: 'absolute', top: 4, end: 1 },
});
