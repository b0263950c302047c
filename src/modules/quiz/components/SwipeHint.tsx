import { type GestureResponderEvent, Image, Pressable, StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { illustrations } from '#/images/images';
import { ModalLayer } from '#/kit/dialogs/ModalLayer';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { displayOverlaySwipeAction, displayOverlaySwipeSelector } from '#/modules/learning';

/** Covers the screen until the learner has dismissed it once. */
export function SwipeHint() {
  const dispatch = useAppDispatch();
  if (!useAppSelector(displayOverlaySwipeSelector)) return null;

  const dismiss = () => dispatch(displayOverlaySwipeAction(false));
  const endTouch = (event: GestureResponderEvent) => {
    // A browser would follow the tap with a click on whichever answer lies below the hint.
    if (event.cancelable) event.preventDefault();
    dismiss();
  };
  return (
    <ModalLayer isOpen onRequestClose={dismiss} aria-label={i18n.t('swipe_text')}>
      {/* A swipe is not a press, and a mouse sends no touch events. */}
      <Pressable role="button" onPress={dismiss} onTouchEnd={endTouch} style={styles.layer}>
        <Image source={illustrations.swipe} resizeMode="contain" style={styles.image} />
        <ThemedText size="l" weight="bold" color={colors.white} align="center" useDefaultLineHeight>
          {i18n.t('swipe_text')}
        </ThemedText>
      </Pressable>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  layer: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx4,
    padding: metrics.GRIDx8,
    backgroundColor: 'rgba(20, 20, 45, 0.85)',
  },
  image: { width: 4 * metrics.GRIDx10, height: 3 * metrics.GRIDx10 },
});
