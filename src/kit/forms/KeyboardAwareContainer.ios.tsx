import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { Keyboard, type KeyboardEvent } from 'react-native';

import { ScrollView, type ScrollViewHandle } from '#/kit/lists/ScrollView';
import { metrics } from '#/kit/theme/metrics';

import type { KeyboardAwareContainerProps } from './KeyboardAwareContainer.types';

/** A scrolling form whose focused field stays visible above the keyboard. */
export function KeyboardAwareContainer({
  children,
  style,
  scrollViewProps,
  getTextInputRefs,
  ref,
}: KeyboardAwareContainerProps) {
  const scrollView = useRef<ScrollViewHandle>(null);
  const offset = useRef(0);
  useImperativeHandle<ScrollViewHandle | null, ScrollViewHandle | null>(ref, () => scrollView.current);

  // iOS only scrolls the current line into view; we scroll the whole text area.
  const showFocusedInput = useEffectEvent(({ endCoordinates }: KeyboardEvent) => {
    const input = getTextInputRefs?.()?.find(candidate => candidate?.isFocused());
    input?.measureInWindow((x, y, width, height) => {
      const hiddenHeight = y + height + metrics.GRIDx2 - endCoordinates.screenY;
      const distance = Math.min(hiddenHeight, y - metrics.getScreenOffset());
      if (distance > 0) scrollView.current?.scrollTo({ y: offset.current + distance });
    });
  });

  useEffect(() => {
    const subscription = Keyboard.addListener('keyboardDidShow', event => showFocusedInput(event));
    return () => subscription.remove();
  }, []);

  return (
    <ScrollView
      automaticallyAdjustKeyboardInsets
      keyboardDismissMode="interactive"
      {...scrollViewProps}
      ref={scrollView}
      scrollEventThrottle={16}
      automaticallyAdjustContentInsets={false}
      onScroll={event => {
        offset.current = event.nativeEvent.contentOffset.y;
        scrollViewProps?.onScroll?.(event);
      }}
      contentContainerStyle={style}
    >
      {children}
    </ScrollView>
  );
}
