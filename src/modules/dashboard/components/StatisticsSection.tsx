/*
 * Shows how many evaluations and trainings still wait for the learner, and each counter opens the
 * matching screen. The counts come from the profile in the store. A row decides for itself whether
 * it has something to show, while the section places the divider between them.
 */
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { TAB_INDEXES } from '#/core/content/trainingUtils';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { statisticsSelector } from '#/core/profile/profileSelectors';
import { useAppSelector } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

interface StatisticsRowProps {
  iconName: IconName;
  content: string;
  /**
   * Undefined while the profile has no statistics.
   */
  count: number | undefined;
  onPress: () => void;
}

/**
 * Read once when the module loads, since the styles at the end are built from it at that time too.
 */
const { isTablet } = device;
const CIRCLE_SIZE = isTablet ? 60 : 50;

function StatisticsRow({ iconName, content, count, onPress }: StatisticsRowProps) {
  const { primary } = useColors();
  // Zero hides the row just like a missing count. The return must stay below the hook, which has
  // to run on every render.
  if (!count) return null;
  return (
    <Touchable onPress={onPress} style={[styles.row, isTablet && styles.tabletRow]}>
      <View style={styles.circle}>
        <Icon name={iconName} size={isTablet ? 28 : 18} color={primary} />
      </View>
      <ThemedText
        weight="medium"
        numberOfLines={isTablet ? 2 : undefined}
        useDefaultLineHeight
        style={isTablet ? styles.tabletContent : styles.content}
      >
        {content}
      </ThemedText>
      <ThemedText weight="bold" size="m" color={primary} useDefaultLineHeight>
        {count}
      </ThemedText>
    </Touchable>
  );
}

/** The learner's to-do counters: stacked on phones, side by side on tablets. */
export function StatisticsSection() {
  const statistics = useAppSelector(statisticsSelector);
  // The divider needs a row on both sides: counts of 3 and 0 give false, so no line stands beside
  // a single row.
  const hasBothRows = Boolean(statistics?.pendingEvaluationsCount && statistics.trainingsNotStartedCount);
  return (
    <View style={[commonStyles.card, styles.card]}>
      <StatisticsRow
        iconName="star-rounded"
        content={i18n.t('dashboard.evaluations_to_be_completed')}
        count={statistics?.pendingEvaluationsCount}
        onPress={() => NavigationService.navigate('PendingEvaluations')}
      />
      {isTablet && hasBothRows && <View style={styles.divider} />}
      <StatisticsRow
        iconName="school"
        content={i18n.t('dashboard.training_not_started')}
        count={statistics?.trainingsNotStartedCount}
        onPress={() =>
          NavigationService.navigate('MyTrainings', { initialTabIndex: TAB_INDEXES.NOT_STARTED })
        }
      />
    </View>
  );
}

/**
 * The card's gap also applies around the divider, and the negative margins take GRIDx2 off it on
 * each side. On phones the text grows and pushes the count to the end of the row. On tablets it
 * only shrinks, so that icon, text and count stay together in the center.
 */
const styles = StyleSheet.create({
  card: { flexDirection: isTablet ? 'row' : 'column', gap: metrics.GRIDx4, padding: metrics.CARD_PADDING },
  row: { flexDirection: 'row', alignItems: 'center', gap: 15, paddingEnd: metrics.GRIDx1 },
  tabletRow: { flex: 1, justifyContent: 'center' },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    width: CIRCLE_SIZE,
    height: CIRCLE_SIZE,
    borderRadius: CIRCLE_SIZE / 2,
    backgroundColor: colors.polarGrey,
  },
  divider: { width: 1, marginHorizontal: -metrics.GRIDx2, backgroundColor: colors.divider },
  content: { flex: 1 },
  tabletContent: { flexShrink: 1 },
});
