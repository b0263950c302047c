import { useLayoutEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { useRefreshOnReturn } from '#/core/navigation/useRefreshOnReturn';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { ErrorView } from '#/kit/feedback/ErrorView';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { fontsScales } from '#/kit/theme/fontsScales';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

import { fetchMyLevelsAction, refreshLevels } from '../../actions';
import { LEVELS_ERROR, LEVELS_LOADING } from '../../constants';
import { isGamificationActivatedSelector, levelsSelector } from '../../selectors';
import { type Collapse, mix } from './collapse';
import { getHeights, getTotalHeight } from './heights';
import { LevelProgressBar } from './LevelProgressBar';
import { LevelsCarousel } from './LevelsCarousel';
import { LevelsShimmer } from './LevelsShimmer';

const COLLAPSED_TITLE_HEIGHT = fontsScales.m.lineHeight + metrics.GRIDx2;
const COLLAPSED_TITLE_SCALE = fontsScales.m.fontSize / fontsScales.xl.fontSize;

interface LevelsProps {
  collapse: Collapse;
  /** Shows the points beside the title, because the collapsed header hides the line below it. */
  isShort: boolean;
}

function Levels({ collapse, isShort }: LevelsProps) {
  const { primary } = useColors();
  const { width } = useWindowDimensions();
  const { data, currentUserLevel, currentLevelXp } = useAppSelector(levelsSelector);
  const points = currentLevelXp ?? 0;
  const currentIndex = data.findIndex(({ levelId }) => levelId === currentUserLevel);
  const [activeSlide, setActiveSlide] = useState(Math.max(currentIndex, 0));

  const heights = getHeights();
  // The title is scaled, because animating its font size would lay the text out on every frame.
  const titleStyle = useAnimatedStyle(() => ({
    height: mix(collapse.get(), heights.title, COLLAPSED_TITLE_HEIGHT),
    transform: [{ scale: mix(collapse.get(), 1, COLLAPSED_TITLE_SCALE) }],
  }));
  const pointsStyle = useAnimatedStyle(() => ({
    height: mix(collapse.get(), heights.points, 0),
    opacity: 1 - collapse.get(),
  }));

  const renderPoints = (size?: 'xl') => (
    <ThemedText size={size} weight="bold" align="center" color={primary} numberOfLines={1}>
      {`${points} ${i18n.t('points', { count: points })}`}
    </ThemedText>
  );

  if (data.length === 0) return null;
  return (
    <View style={{ paddingTop: heights.top }}>
      <LevelsCarousel
        levels={data}
        currentIndex={currentIndex}
        activeSlide={activeSlide}
        onActivate={setActiveSlide}
        collapse={collapse}
      />
      <Animated.View style={[styles.title, titleStyle]}>
        <ThemedText
          role="heading"
          size="xl"
          weight="bold"
          align="center"
          numberOfLines={1}
          style={styles.level}
        >
          {data[activeSlide]?.level}
        </ThemedText>
        {isShort && renderPoints('xl')}
      </Animated.View>
      {!isShort && <Animated.View style={[styles.points, pointsStyle]}>{renderPoints()}</Animated.View>}
      <LevelProgressBar
        data={data}
        activeSlide={activeSlide}
        currentPoints={points}
        currentLevelId={currentUserLevel}
        width={width}
        collapse={collapse}
      />
    </View>
  );
}

/** The company's levels and the learner's points. Renders nothing without gamification. */
export function LevelsHeader({ collapse }: { collapse: Collapse }) {
  const dispatch = useAppDispatch();
  const isActivated = useAppSelector(isGamificationActivatedSelector);
  const isLoading = useFlag(LEVELS_LOADING);
  const isError = useFlag(LEVELS_ERROR);
  const { currentUserLevel } = useAppSelector(levelsSelector);
  // On a phone in landscape, the expanded header would leave no room for the list.
  const isShort = metrics.isLandscape(useScreenOrientation()) && !device.isTablet;
  const alwaysCollapsed = useSharedValue(1);
  const levelsCollapse = isShort ? alwaysCollapsed : collapse;

  // A layout effect, so that the stored levels don't flash before the placeholder.
  useLayoutEffect(() => {
    if (isActivated) dispatch(fetchMyLevelsAction());
  }, [dispatch, isActivated]);
  useRefreshOnReturn(() => {
    if (isActivated) dispatch(refreshLevels());
  });

  const renderContent = () => {
    if (isLoading) return <LevelsShimmer />;
    // The key moves on to a level that was reached while another page covered this one.
    if (!isError) return <Levels key={currentUserLevel} collapse={levelsCollapse} isShort={isShort} />;
    return (
      <ErrorView
        iconName="frown-o"
        text={i18n.t('something_went_wrong')}
        buttonText={i18n.t('retry')}
        onPress={() => dispatch(fetchMyLevelsAction())}
        style={[commonStyles.ownSize, styles.error, isShort ? styles.row : { minHeight: getTotalHeight() }]}
      />
    );
  };
  return isActivated ? <View style={[styles.header, isShort && styles.short]}>{renderContent()}</View> : null;
}

const styles = StyleSheet.create({
  header: { overflow: 'hidden', backgroundColor: colors.white },
  title: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx3,
    paddingHorizontal: metrics.PAGE_PADDING,
  },
  level: { flexShrink: 1 },
  points: { overflow: 'hidden' },
  error: { paddingVertical: metrics.GRIDx3 },
  row: { flexDirection: 'row' },
  /** Ends the placeholder below its images. */
  short: { maxHeight: 2 * metrics.GRIDx10 },
});
