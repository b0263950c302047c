/*
 * Shows attached images one per page on a black screen, with zoom by pinch or double tap. The
 * screen measures itself and hands its size to the slides; it also owns the current index and the
 * list that turns the pages. A slide owns its zoom and switches off the navigator's closing
 * gesture while it is enlarged. The picture inside tracks whether its image has loaded.
 */
import { useEffect, useRef, useState } from 'react';
import { type FlatList, Image, StatusBar, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import type { ResumableZoomRefType } from 'react-native-zoom-toolkit';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import type { ImageAttachment } from '#/core/navigation/routes';
import { HiddenTitle } from '#/kit/accessibility/HiddenText';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { Loader } from '#/kit/feedback/Loader';
import { MAX_ZOOM, ZoomView } from '#/kit/images/ZoomView';
import { SwiperFlatList } from '#/kit/lists/SwiperFlatList';
import { useScreenOrientation } from '#/kit/theme/orientation';
import { FullscreenExitButton } from '#/kit/web/FullscreenExitButton';
import { device } from '#/platform/device';

const ZOOM_STEP = 0.5;
/**
 * The least movement for closing as well as for turning a page.
 */
const SWIPE_DISTANCE = 60;

/** In a browser the zoom view takes every drag, so it also has to turn the pages and close the screen. */
const HANDLES_SWIPES = device.system === 'web';

/**
 * By default, Android halves the sides of a large photo until none exceeds 2048 pixels, so 4160 become 1040. With
 * "resize", the longer side keeps about 2048. The types lack `resizeMultiplier`.
 */
const ANDROID_PROPS = { resizeMethod: 'resize', resizeMultiplier: MAX_ZOOM } as const;

interface Size {
  width: number;
  height: number;
}

function Picture({ uri, size }: { uri: string; size: Size }) {
  // Without an address no image is mounted, so no event would ever end the loading state. The
  // initial value counts only on mount, which works because the list keys its slides by
  // attachment.
  const [status, setStatus] = useState<'loading' | 'loaded' | 'failed'>(uri ? 'loading' : 'failed');
  return (
    <View style={size}>
      {status === 'loading' && <Loader cover color={colors.white} />}
      {status === 'failed' ? (
        <EmptyContent iconName="frown-o" text={i18n.t('something_went_wrong')} color={colors.white} />
      ) : (
        <Image
          {...ANDROID_PROPS}
          source={{ uri }}
          resizeMode="contain"
          onLoad={() => setStatus('loaded')}
          onError={() => setStatus('failed')}
          style={size}
        />
      )}
    </View>
  );
}

interface SlideProps {
  uri: string;
  size: Size;
  navigation: ScreenProps<'FullScreenImage'>['navigation'];
  /** With 1 for the next image and -1 for the previous one. */
  onTurn: (step: number) => void;
}

function Slide({ uri, size, navigation, onTurn }: SlideProps) {
  const zoom = useRef<ResumableZoomRefType>(null);
  // Changed from two sides: a double tap sets a new scale, and the end of a pinch copies the one
  // that the zoom view has reached.
  const [scale, setScale] = useState(1);
  const isZoomed = scale > 1;

  useEffect(() => {
    // After a double tap the zoom view lags behind the state and is told to catch up. After a
    // pinch both already agree, so no second zoom begins.
    if (zoom.current?.getState().scale !== scale) zoom.current?.zoom(scale);
  }, [scale]);

  // Swiping down closes the screen, unless it moves a zoomed picture.
  useEffect(() => {
    if (!isZoomed) return undefined;
    navigation.setOptions({ gestureEnabled: false });
    // Runs when the zoom ends and also when a zoomed slide unmounts, as after a rotation.
    // Otherwise the closing gesture would stay off.
    return () => navigation.setOptions({ gestureEnabled: true });
  }, [navigation, isZoomed]);

  // With a `MAX_ZOOM` of 2, double taps lead from 1 to 1.5, to 2 and back to 1. After a pinch to
  // 1.8 the sum of 2.3 is cut to 2.
  const zoomOneStep = () => setScale(scale < MAX_ZOOM ? Math.min(scale + ZOOM_STEP, MAX_ZOOM) : 1);

  const swipe = ({ translationX: x, translationY: y }: { translationX: number; translationY: number }) => {
    // Outside browsers panning is enabled only while zoomed, so there this always returns, and the
    // list and the navigator handle the swipes.
    if (isZoomed) return;
    // The larger direction wins: 20 across and 80 down closes, 80 across and 30 down turns the
    // page, 50 and 50 does nothing. A drag to the left leads to the next image, or to the previous
    // one in right-to-left mode.
    if (y > Math.max(Math.abs(x), SWIPE_DISTANCE)) NavigationService.goBack();
    else if (Math.abs(x) > SWIPE_DISTANCE) onTurn(x < 0 === isRTLMode() ? -1 : 1);
  };

  // The callback sets React state, so it has to run on the JavaScript thread. The zoom view's own
  // taps are off, which leaves the double tap to this gesture.
  const doubleTap = Gesture.Tap().numberOfTaps(2).maxDistance(20).runOnJS(true).onStart(zoomOneStep);

  return (
    <GestureDetector gesture={doubleTap}>
      <View collapsable={false} style={[size, styles.slide]}>
        <ZoomView
          ref={zoom}
          tapsEnabled={false}
          panEnabled={isZoomed || HANDLES_SWIPES}
          onPanEnd={swipe}
          onPinchEnd={() => setScale(zoom.current?.getState().scale ?? 1)}
        >
          <Picture uri={uri} size={size} />
        </ZoomView>
      </View>
    </GestureDetector>
  );
}

export function FullScreenImageScreen({ route, navigation }: ScreenProps<'FullScreenImage'>) {
  const { attachments = [], initialIndex = 0 } = route.params;
  // The window's size serves for the first render, until `onLayout` reports the space that the
  // page really has.
  const [{ width, height }, setSize] = useState<Size>(useWindowDimensions());
  const orientation = useScreenOrientation();
  const list = useRef<FlatList<ImageAttachment>>(null);
  // An index without an attachment falls back to the first image: 5 becomes 0 when there are 3.
  const [currentIndex, setCurrentIndex] = useState(attachments[initialIndex] ? initialIndex : 0);
  const [start, setStart] = useState({ width, index: currentIndex });
  // The list starts over after a rotation, at the image that was shown.
  if (start.width !== width) setStart({ width, index: currentIndex });

  const scrollToSlide = (index: number, animated = false) => {
    // A turn past either end gives -1 or the length, where no attachment exists. `scrollToIndex`
    // does not accept such an index.
    if (attachments[index]) list.current?.scrollToIndex({ index, animated, viewPosition: 0.5 });
  };

  // A new width changes the list's key and so mounts a new list. `getItemLayout` lets it begin at
  // a slide that was never measured: index 2 at a width of 390 lies at 780.
  return (
    <View onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)} style={styles.page}>
      <StatusBar hidden />
      <HiddenTitle title={i18n.t('attached_document')} />
      <SwiperFlatList
        key={width}
        flatListRef={list}
        slides={attachments}
        initialScrollIndex={start.index}
        snapToInterval={width}
        getItemLayout={(_, index) => ({ index, length: width, offset: width * index })}
        keyExtractor={({ id, tempId }) => String(id ?? tempId)}
        useSafeAreaViewInLandscape={false}
        currentIndex={currentIndex}
        setCurrentIndex={setCurrentIndex}
        scrollToSlide={scrollToSlide}
        renderItem={({ item, index }) => (
          <Slide
            uri={item.fullSizeUrl}
            size={{ width, height }}
            navigation={navigation}
            onTurn={step => scrollToSlide(index + step, true)}
          />
        )}
      />
      <FullscreenExitButton onFullscreenExit={NavigationService.goBack} screenOrientation={orientation} />
    </View>
  );
}

/**
 * An enlarged picture outgrows its slide, and without clipping it would cover its neighbours.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.black },
  slide: { overflow: 'hidden' },
});
