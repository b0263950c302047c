import { StyleSheet, View } from 'react-native';

import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { useGeneratedSelector } from '#/core/store/hooks';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { currentRankingGenerator, type GroupRankingRow, rankingTypeGenerator } from '#/modules/learning';

import { resultStyles } from './styles';

const getValues = (row: GroupRankingRow, rankingType: string | undefined) => {
  switch (rankingType) {
    case 'subscription_progress':
      return [`${row.displayAverageProgress || 0}%`];
    case 'steps_score':
      return [
        `${row.displayAverageScore || 0}%`,
        DateUtils.timeToHoursMinsSecsStr(row.displayAverageTime ?? 0),
      ];
    default:
      return [];
  }
};

export function GroupRanking({ trainingId }: { trainingId: number }) {
  const rankingType = useGeneratedSelector(rankingTypeGenerator, { trainingId });
  const rows = useGeneratedSelector(currentRankingGenerator, { trainingId });
  if (!rows?.length) return <EmptyContent iconName="module-enquete" text={i18n.t('leaderboard_no_data')} />;

  return (
    <View role="list" style={resultStyles.card}>
      {rows.map((row, index) => {
        const weight = row.belongsToGroup ? 'bold' : 'regular';
        return (
          <View
            key={row.groupId}
            role="listitem"
            accessible
            style={[styles.row, index > 0 && resultStyles.separated]}
          >
            <ThemedText weight={weight} style={styles.position}>
              {row.displayPosition}
            </ThemedText>
            <ThemedText weight={weight} numberOfLines={1} style={styles.name}>
              {row.groupName}
            </ThemedText>
            {getValues(row, rankingType).map((value, column) => (
              <ThemedText
                key={value}
                weight={weight}
                align="right"
                style={[styles.value, column > 0 && styles.time]}
              >
                {value}
              </ThemedText>
            ))}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: metrics.GRIDx3 },
  position: { width: metrics.GRIDx5 },
  name: { flex: 2.8 },
  value: { flex: 1.5 },
  // Keeps a bold time on one line on a narrow phone.
  time: { minWidth: 76 },
});
