import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { updateLastLoginDate } from '#/core/profile/profileActions';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { useOnReconnect } from '#/core/store/useOnReconnect';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { ErrorView } from '#/kit/feedback/ErrorView';
import { Loader } from '#/kit/feedback/Loader';
import { ScrollView } from '#/kit/lists/ScrollView';
import { commonStyles } from '#/kit/theme/commonStyles';
import { getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { BexaWelcomeMessage } from '#/modules/coach/ui';
import { fetchNews } from '#/modules/news';
import { NewsCarousel } from '#/modules/news/ui';
import { device } from '#/platform/device';

import { loadSections, refreshSections } from '../actions';
import { TrainingPathsSection, TrainingsSection, UpcomingSessionsSection } from '../components/cardSections';
import { HomeEmptyPlaceholder } from '../components/HomeEmptyPlaceholder';
import { HomeHeader } from '../components/HomeHeader';
import { QuickLinksSection } from '../components/QuickLinksSection';
import { StatisticsSection } from '../components/StatisticsSection';
import {
  areSectionsFetchedSelector,
  areTrainingsFetchedSelector,
  canReplaceLoaderSelector,
  hasContentSelector,
  hasQuickLinksSelector,
  hasStatisticsSelector,
  isLoadingSelector,
  isRefreshingSelector,
  shouldDisplayNewsSelector,
  shouldDisplayWelcomeMessageSelector,
} from '../selectors';

/** How long the loader may hide what is known already. */
const LOADER_TIME_LIMIT = 5000;

/** Loads everything once, then refreshes the sections each time the screen comes back into view. */
function useHomeData() {
  const dispatch = useAppDispatch();
  const hasBeenShown = useRef(false);
  const areSectionsFetched = useAppSelector(areSectionsFetchedSelector);

  useEffect(() => {
    dispatch(updateLastLoginDate());
    dispatch(fetchNews());
    dispatch(loadSections());
  }, [dispatch]);

  useFocusEffect(
    useCallback(() => {
      if (!hasBeenShown.current) return;
      dispatch(updateLastLoginDate());
      dispatch(refreshSections(true));
    }, [dispatch]),
  );

  useOnReconnect(() => {
    if (!areSectionsFetched) dispatch(loadSections());
  });

  // Runs after the focus effect. A link may mount Home under another screen; its first focus is then a return.
  useEffect(() => {
    hasBeenShown.current = true;
  }, []);
}

function useIsLoaderShown() {
  const isLoading = useAppSelector(isLoadingSelector);
  const canBeReplaced = useAppSelector(canReplaceLoaderSelector);
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), LOADER_TIME_LIMIT);
    return () => clearTimeout(timer);
  }, []);
  return isLoading && !(isLate && canBeReplaced);
}

function NewsBanner() {
  return (
    <View style={styles.newsBanner}>
      <NewsCarousel />
    </View>
  );
}

function Sections({ isLandscape, hasNews }: { isLandscape: boolean; hasNews: boolean }) {
  const hasQuickLink = useAppSelector(hasQuickLinksSelector);
  const hasStatistics = useAppSelector(hasStatisticsSelector);
  const shouldDisplayWelcomeMessage = useAppSelector(shouldDisplayWelcomeMessageSelector);

  const inset = isLandscape ? getHorizontalSpace() : 0;
  const margins = {
    marginStart: metrics.PAGE_PADDING + (hasNews ? 0 : inset),
    marginEnd: metrics.PAGE_PADDING + inset,
  };
  return (
    <>
      {(hasQuickLink || hasStatistics || shouldDisplayWelcomeMessage) && (
        <View style={[styles.topCards, margins]}>
          {hasQuickLink && <QuickLinksSection />}
          {hasStatistics && <StatisticsSection />}
          {shouldDisplayWelcomeMessage && <BexaWelcomeMessage />}
        </View>
      )}
      <UpcomingSessionsSection useSafeAreaInList={!hasNews} />
      <TrainingsSection useSafeAreaInList={!hasNews} />
      <TrainingPathsSection useSafeAreaInList={!hasNews} />
    </>
  );
}

/** Replaces the sections if none has anything to show. */
function EmptyHome() {
  const dispatch = useAppDispatch();
  const isConnected = useAppSelector(isConnectedSelector);
  const areTrainingsFetched = useAppSelector(areTrainingsFetchedSelector);
  if (areTrainingsFetched) return <HomeEmptyPlaceholder />;

  const look = { iconName: 'home', color: colors.slateGrey, style: styles.empty } as const;
  if (!isConnected) return <EmptyContent {...look} text={i18n.t('no_connection')} />;
  return (
    <ErrorView
      {...look}
      text={i18n.t('something_went_wrong')}
      buttonText={i18n.t('retry')}
      onPress={() => dispatch(loadSections())}
    />
  );
}

function HomeBody() {
  const dispatch = useAppDispatch();
  const isRefreshing = useAppSelector(isRefreshingSelector);
  const isLandscape = metrics.isLandscape(useScreenOrientation());
  const hasNews = useAppSelector(shouldDisplayNewsSelector);
  const hasContent = useAppSelector(hasContentSelector);
  return (
    <View style={styles.body}>
      {hasNews && isLandscape && (
        <View style={[styles.newsColumn, { paddingStart: getHorizontalSpace() }]}>
          <NewsCarousel />
        </View>
      )}
      <View style={styles.sectionsColumn}>
        <ScrollView
          refreshing={isRefreshing}
          onRefresh={() => dispatch(refreshSections())}
          contentContainerStyle={styles.sections}
        >
          {hasNews && !isLandscape && <NewsBanner />}
          {hasContent ? <Sections isLandscape={isLandscape} hasNews={hasNews} /> : <EmptyHome />}
        </ScrollView>
      </View>
    </View>
  );
}

export function HomeScreen() {
  useHomeData();
  const isLoaderShown = useIsLoaderShown();
  return (
    <View style={styles.screen}>
      <HomeHeader />
      {isLoaderShown ? <Loader /> : <HomeBody />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.polarGrey },
  body: { flex: 1, flexDirection: 'row' },
  newsColumn: {
    flex: 1,
    justifyContent: 'center',
    paddingTop: metrics.PAGE_PADDING,
    ...(device.system === 'android'
      ? { elevation: 4, backgroundColor: colors.polarGrey }
      : { borderEndWidth: StyleSheet.hairlineWidth, borderColor: colors.catskillWhite }),
  },
  newsBanner: { height: device.isTablet ? 300 : 220, marginBottom: metrics.GRIDx1 },
  sectionsColumn: { flex: 1.8 },
  sections: { paddingTop: metrics.PAGE_PADDING },
  topCards: { gap: metrics.GRIDx3, marginBottom: metrics.GRIDx5 },
  // Fills the page, but is never smaller than its content.
  empty: { ...commonStyles.ownSize, flexGrow: 1 },
});
