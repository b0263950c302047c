import { useIsFocused } from '@react-navigation/native';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useAppSelector } from '#/core/store/hooks';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { Loader } from '#/kit/feedback/Loader';
import { Carousel } from '#/kit/lists/Carousel';
import { getHorizontalSpace } from '#/kit/theme/deviceSpaces';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { device } from '#/platform/device';

import { isNewsLoadingSelector, newsSelector } from '../selectors';
import { NewsSlide } from './NewsSlide';

const AUTOPLAY_INTERVAL = 8000;
const LANDSCAPE_SHARE = 5 / 13;

/** Fills the height of its parent. */
export function NewsCarousel() {
  const news = useAppSelector(newsSelector);
  const isNewsLoading = useAppSelector(isNewsLoadingSelector);
  const isFocused = useIsFocused();
  const { width } = useWindowDimensions();
  // Like the page around it, which in split screen differs from the window's shape.
  const isLandscape = metrics.isLandscape(useScreenOrientation());

  if (news.length === 0)
    return isNewsLoading ? <Loader /> : <EmptyContent iconName="newspaper-o" text={i18n.t('no_news')} />;

  const slideWidth =
    (isLandscape ? LANDSCAPE_SHARE * width - getHorizontalSpace() : width) - 2 * metrics.PAGE_PADDING;
  return (
    <View style={[styles.box, isLandscape && device.isTablet && styles.tabletColumn]}>
      <Carousel
        items={news}
        renderItem={(item, isActive) => <NewsSlide item={item} isActive={isActive} />}
        width={isLandscape ? slideWidth : width}
        slideWidth={slideWidth}
        autoplayInterval={isFocused ? AUTOPLAY_INTERVAL : undefined}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1 },
  tabletColumn: { maxHeight: 450 },
});
