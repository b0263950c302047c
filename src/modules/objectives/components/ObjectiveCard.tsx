import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { LinkButton } from '#/kit/buttons/LinkButton';
import { ProgressBar } from '#/kit/feedback/ProgressBar';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { LabelledValue } from '#/kit/text/LabelledValue';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { toggleObjectiveDetails } from '../actions';
import type { ScreenType } from '../constants';
import { formatDetailsForScreen } from '../details';
import { imageUrlSelector, itemSelector } from '../selectors';
import type { Objective } from '../types';
import { PerimeterItem } from './PerimeterItem';

const IMAGE_SIZE = device.isTablet ? 56 : 44;

function Heading({ objective: { title, imgUrl, points } }: { objective: Objective }) {
  const { primary } = useColors();
  const uri = useAppSelector(state => imageUrlSelector(state, imgUrl));
  return (
    <View style={styles.row}>
      <ImageWithPlaceholder
        source={uri ? { uri } : null}
        width={IMAGE_SIZE}
        height={IMAGE_SIZE}
        borderRadius={metrics.BORDER_RADIUS}
        placeholderIconName="school"
      />
      <ThemedText weight="bold" numberOfLines={2} useDefaultLineHeight style={styles.fill}>
        {title}
      </ThemedText>
      {points > 0 && (
        <View style={[styles.pill, { backgroundColor: primary }]}>
          <ThemedText size="s" weight="bold" color={colors.white} numberOfLines={1}>
            {i18n.t('objective_experience_points', { points })}
          </ThemedText>
        </View>
      )}
    </View>
  );
}

function Dates({ objective }: { objective: Objective }) {
  const startDate = DateUtils.formatDate(objective.startDate);
  const endDate = DateUtils.formatDate(objective.endDate);
  if (!startDate && !endDate) return null;
  return (
    <View style={styles.row}>
      <Icon name="calendar" size={metrics.GRIDx4} color={colors.baliHaiGrey} />
      <View style={styles.fill}>
        <LabelledValue label={i18n.t('start_date')} value={startDate} />
        <LabelledValue label={i18n.t('end_date')} value={endDate} />
      </View>
    </View>
  );
}

function Details({ objective, screenType }: { objective: Objective; screenType: ScreenType }) {
  const details = objective.details && formatDetailsForScreen(objective.details, objective.rule, screenType);
  if (!details) return null;
  return (
    <View style={styles.details}>
      <ThemedText useDefaultLineHeight>{details.title}</ThemedText>
      {details.list.map(entry => (
        <PerimeterItem key={`${entry.type}-${entry.targetId}`} {...entry} />
      ))}
    </View>
  );
}

export const ObjectiveCard = memo(function ObjectiveCard({
  screenType,
  id,
}: {
  screenType: ScreenType;
  id: number;
}) {
  const dispatch = useAppDispatch();
  const { primary } = useColors();
  const objective = useAppSelector(state => itemSelector(state, screenType, id));
  if (!objective) return null;
  const { title, progress, detailsState } = objective;
  const isOpen = detailsState === 'opened';

  return (
    <View role="group" aria-label={title} style={styles.card}>
      <Heading objective={objective} />
      <View style={styles.row}>
        <View style={styles.fill}>
          <ProgressBar rounded progress={Math.min(progress, 100)} backgroundColor={colors.catskillWhite} />
        </View>
        <ThemedText weight="bold" color={primary}>{`${progress}%`}</ThemedText>
      </View>
      <Dates objective={objective} />
      {isOpen && <Details objective={objective} screenType={screenType} />}
      <View style={styles.toggle}>
        {detailsState === 'loading' ? (
          <ThemedSpinner size="small" />
        ) : (
          <LinkButton
            title={i18n.t(isOpen ? 'less_details' : 'more_details')}
            onPress={() => dispatch(toggleObjectiveDetails(screenType, id))}
          />
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    ...commonStyles.card,
    ...commonStyles.column,
    gap: metrics.GRIDx2,
    padding: metrics.CARD_PADDING,
    marginBottom: metrics.GRIDx3,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2 },
  fill: { flex: 1 },
  pill: {
    paddingHorizontal: metrics.GRIDx2,
    paddingVertical: metrics.GRIDx1,
    borderRadius: metrics.BORDER_RADIUS_ROUNDED,
  },
  details: {
    gap: metrics.GRIDx2,
    paddingTop: metrics.GRIDx2,
    borderTopWidth: 1,
    borderTopColor: colors.divider,
  },
  toggle: { alignSelf: 'flex-end', justifyContent: 'center', minHeight: metrics.GRIDx4 },
});
