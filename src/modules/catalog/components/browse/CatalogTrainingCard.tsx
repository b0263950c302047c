import { memo, type SyntheticEvent } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { createTapGuard } from '#/kit/buttons/createTapGuard';
import { Touchable } from '#/kit/buttons/Touchable';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { HeadingText } from '#/kit/text/HeadingText';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { Icon, type IconName } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';
import type { TextKey } from '#/translations/table';

import { unfavoriteTraining } from '../../actions';
import { cardImageSelector, type CatalogTrainingRow, isFavoriteSelector } from '../../selectors/lists';

export type LongPressHandler = (trainingId: number, isFavorite: boolean) => void;

interface CatalogTrainingCardProps extends CatalogTrainingRow {
  onLongPress: LongPressHandler;
  containerStyle?: StyleProp<ViewStyle>;
}

const { isTablet } = device;
const MARK_SIZE = isTablet ? 36 : 26;
const MARK_REACH = (44 - MARK_SIZE) / 2;

/** Removing a favorite moves the next card, or this card's own surface, under the finger. */
const onFirstTap = createTapGuard();

const LONG_PRESS = device.system === 'android' ? [{ name: 'longpress' }] : undefined;

const AVAILABILITY = new Map<string, [IconName, TextKey]>([
  ['all_seats', ['calendar-check', 'all_seats']],
  ['some_seats', ['calendar-av', 'some_seats']],
  ['no_seats', ['calendar-times', 'no_seats']],
]);

function Fact({ iconName, text }: { iconName: IconName; text: string }) {
  return (
    <View style={styles.fact}>
      <Icon name={iconName} size={isTablet ? 18 : 14} color={colors.baliHaiGrey} />
      <ThemedText size="s" color={colors.ravenGrey} numberOfLines={2} style={styles.factText}>
        {text}
      </ThemedText>
    </View>
  );
}

function Availability({ type }: { type: string }) {
  const [iconName = 'calendar-check', textKey] = AVAILABILITY.get(type) ?? [];
  return <Fact iconName={iconName} text={textKey ? i18n.t(textKey) : type} />;
}

function Marks({ training, isFavorite }: { training: CatalogTrainingRow; isFavorite: boolean }) {
  const dispatch = useAppDispatch();
  const { primary } = useColors();
  return (
    <View style={styles.marks}>
      {training.isRecommended !== 0 && (
        <View style={[styles.mark, styles.flag]}>
          <Icon name="flag1" size={16} color={primary} accessibilityLabel={i18n.t('recommended_trainings')} />
        </View>
      )}
      {isFavorite && (
        <Touchable
          accessibilityLabel={`${i18n.t('remove_favorite')}, ${training.trainingTitle}`}
          hitSlop={0}
          onPress={() => onFirstTap(() => dispatch(unfavoriteTraining(training.trainingId)))}
          style={styles.heart}
        >
          <View style={styles.mark}>
            <Icon name="heart" size={16} color={colors.red} />
          </View>
        </Touchable>
      )}
    </View>
  );
}

/** Selects its own favorite state and cached picture, so that a change to either re-renders no other card. */
export const CatalogTrainingCard = memo(function CatalogTrainingCard({
  onLongPress,
  containerStyle,
  ...training
}: CatalogTrainingCardProps) {
  const { trainingId, trainingTitle, trainingImgUrl, type, sessionAvailabilityType } = training;
  const isFavorite = useAppSelector(state => isFavoriteSelector(state, trainingId));
  const imageUri = useAppSelector(state => cardImageSelector(state, trainingImgUrl));
  const marksWidth = isTablet ? 0 : MARK_SIZE * (Number(isFavorite) + Number(training.isRecommended !== 0));

  const open = () => NavigationService.navigate('CatalogTraining', { title: trainingTitle, trainingId });
  const showActions = () => onLongPress(trainingId, isFavorite);
  // Browser only: a keyboard cannot long-press, but it can ask for the context menu.
  const contextMenu = {
    onContextMenu: (event: SyntheticEvent) => {
      event.preventDefault();
      showActions();
    },
  };

  return (
    <View {...contextMenu} style={containerStyle}>
      <Touchable
        hitSlop={0}
        onPress={() => onFirstTap(open)}
        onLongPress={showActions}
        accessibilityActions={LONG_PRESS}
        onAccessibilityAction={showActions}
        style={[commonStyles.card, styles.card]}
      >
        <View style={styles.top}>
          <ImageWithPlaceholder
            source={imageUri ? { uri: imageUri } : null}
            placeholderIconName="school"
            placeholderIconSize={isTablet ? 52.5 : 35}
            style={styles.picture}
          />
          <View style={styles.texts}>
            <HeadingText
              type="title3"
              numberOfLines={2}
              useDefaultLineHeight
              style={{ marginEnd: marksWidth }}
            >
              {trainingTitle}
            </HeadingText>
            {type ? (
              <HeadingText type="subtitle" color={colors.ravenGrey} numberOfLines={1} useDefaultLineHeight>
                {type}
              </HeadingText>
            ) : null}
          </View>
        </View>
        <View style={styles.facts}>
          <View>
            <Fact iconName="time" text={DateUtils.clockFormatTime(training.trainingDuration)} />
          </View>
          {training.sessionSubscribePermission && sessionAvailabilityType ? (
            <Availability type={sessionAvailabilityType} />
          ) : null}
        </View>
      </Touchable>
      <Marks training={training} isFavorite={isFavorite} />
    </View>
  );
});

const PADDING = metrics.GRIDx3;
const RADIUS = metrics.BORDER_RADIUS;

const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    justifyContent: 'space-between',
    gap: metrics.GRIDx2,
    ...(isTablet ? { minHeight: 320, paddingBottom: PADDING } : { minHeight: 125, padding: PADDING }),
  },
  top: { flexDirection: isTablet ? 'column' : 'row', gap: isTablet ? metrics.GRIDx2 : PADDING },
  picture: isTablet
    ? { width: '100%', height: 168, borderTopLeftRadius: RADIUS, borderTopRightRadius: RADIUS }
    : { width: 52, height: 52, borderRadius: RADIUS },
  texts: isTablet ? { paddingHorizontal: PADDING } : { flex: 1 },
  facts: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: PADDING,
    paddingHorizontal: isTablet ? PADDING : 0,
  },
  fact: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx1, flexShrink: 1 },
  factText: { flexShrink: 1 },
  marks: {
    position: 'absolute',
    top: isTablet ? metrics.GRIDx2 : PADDING - 2,
    end: metrics.GRIDx2,
    flexDirection: 'row',
    gap: isTablet ? metrics.GRIDx1 : 0,
    pointerEvents: 'box-none',
  },
  mark: {
    width: MARK_SIZE,
    height: MARK_SIZE,
    borderRadius: MARK_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: isTablet ? colors.white : undefined,
  },
  flag: { pointerEvents: 'none' },
  heart: { padding: MARK_REACH, margin: -MARK_REACH },
});
