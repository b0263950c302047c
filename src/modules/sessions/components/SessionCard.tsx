import type { Ref } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { LinkService } from '#/core/services/LinkService';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppSelector } from '#/core/store/hooks';
import { illustrations } from '#/images/images';
import { Button } from '#/kit/buttons/Button';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { useIsNarrow } from '#/kit/theme/useIsNarrow';
import type { Id } from '#/modules/learning';

import type { ClassroomSessionView } from '../formatters';
import { usePendingStateSelector } from '../selectors';
import { BADGE_HEIGHT, type BadgeType, SessionBadge } from './SessionBadge';
import { SessionFacts } from './SessionFacts';
import { ICON_SIZE } from './SessionInfoRow';

interface SessionCardProps {
  /** Refers to the registration button, or to the card if it has none. */
  ref?: Ref<View | null>;
  item: ClassroomSessionView;
  openDescription: (html: string) => void;
  handleSubscription?: (sessionId: Id, isRegistered: boolean) => void;
  onDatePress: () => void;
}

const TIME_BADGES: Partial<Record<string, BadgeType>> = {
  upcoming: 'info',
  finished: 'danger',
  ongoing: 'success',
};
const STATE_BADGES: Partial<Record<string, BadgeType>> = { pending: 'warning', validated: 'success' };

function Badges({ item: { timeState, sessionState, sessionRegistered } }: Pick<SessionCardProps, 'item'>) {
  const showsState = useAppSelector(usePendingStateSelector);
  const timeBadge = TIME_BADGES[timeState ?? ''];
  const stateBadge = STATE_BADGES[sessionState ?? ''];
  return (
    <View style={styles.badges}>
      {timeBadge && <SessionBadge text={i18n.t(`time_state_${timeState}`)} type={timeBadge} />}
      {showsState && stateBadge && (
        <SessionBadge text={i18n.t(`session_states.${sessionState}`)} type={stateBadge} />
      )}
      {sessionRegistered && <SessionBadge text={i18n.t('session_registered')} type="secondary" />}
    </View>
  );
}

const formatDates = ({ sessionStartDate: start, sessionEndDate: end }: ClassroomSessionView) =>
  DateUtils.formatSessionDate(start, end);

function DateRow({ item, onDatePress }: Pick<SessionCardProps, 'item' | 'onDatePress'>) {
  const { primary } = useColors();
  return (
    <View style={styles.dateRow}>
      <Image
        aria-hidden
        source={illustrations[item.sessionType === 'virtual' ? 'virtual-session' : 'face-to-face-session']}
        resizeMode="contain"
        style={styles.illustration}
      />
      <ThemedText weight="medium" style={styles.date}>
        {formatDates(item)}
      </ThemedText>
      <Touchable
        accessibilityLabel={i18n.t('colon', { before: i18n.t('save'), after: formatDates(item) })}
        onPress={onDatePress}
        style={[styles.calendar, { borderColor: primary }]}
      >
        <Icon name="calendar" size={ICON_SIZE} color={primary} />
      </Touchable>
    </View>
  );
}

const hasRegistrationButton = ({ canRegister, canUnregister }: ClassroomSessionView) =>
  canRegister || canUnregister;

function Actions({
  ref,
  item,
  handleSubscription,
}: Pick<SessionCardProps, 'ref' | 'item' | 'handleSubscription'>) {
  const isConnected = useAppSelector(isConnectedSelector);
  // Two buttons may wrap there, and would be ragged at their own widths.
  const style = useIsNarrow() && styles.wideButton;
  return (
    <View style={styles.actions}>
      {hasRegistrationButton(item) && (
        <Button
          ref={ref}
          text={i18n.t(item.sessionRegistered ? 'unsubscribe' : 'subscribe')}
          type={item.sessionRegistered ? 'wire' : 'full'}
          disabled={!isConnected}
          onPress={() => handleSubscription?.(item.sessionId, item.sessionRegistered)}
          style={style}
        />
      )}
      {item.meetingUrl ? (
        <Button text={i18n.t('join')} onPress={() => LinkService.openUrl(item.meetingUrl)} style={style} />
      ) : null}
    </View>
  );
}

export function SessionCard({
  ref,
  item,
  openDescription,
  handleSubscription,
  onDatePress,
}: SessionCardProps) {
  return (
    <View
      ref={hasRegistrationButton(item) ? undefined : ref}
      style={[commonStyles.card, commonStyles.column, styles.card]}
    >
      <Badges item={item} />
      <DateRow item={item} onDatePress={onDatePress} />
      <SessionFacts item={item} openDescription={openDescription} />
      {item.canPerformActions && <Actions ref={ref} item={item} handleSubscription={handleSubscription} />}
    </View>
  );
}

const CALENDAR_SIZE = ICON_SIZE + 24;

const styles = StyleSheet.create({
  card: {
    gap: metrics.GRIDx2,
    marginTop: BADGE_HEIGHT / 2,
    marginBottom: metrics.GRIDx4,
    padding: metrics.CARD_PADDING,
    paddingTop: 0,
  },
  badges: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: metrics.GRIDx1,
    marginTop: -BADGE_HEIGHT / 2,
    minHeight: BADGE_HEIGHT,
  },
  dateRow: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2 },
  illustration: { width: 44, height: 44 },
  date: { flex: 1 },
  calendar: {
    alignItems: 'center',
    justifyContent: 'center',
    width: CALENDAR_SIZE,
    height: CALENDAR_SIZE,
    borderWidth: 1,
    borderRadius: CALENDAR_SIZE / 2,
  },
  wideButton: { flexGrow: 1 },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: metrics.GRIDx2,
    paddingTop: metrics.CARD_PADDING,
    borderTopWidth: 1,
    borderTopColor: colors.catskillWhite,
  },
});
