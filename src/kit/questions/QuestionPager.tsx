import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type FlatList, Keyboard, type ScrollViewProps, StyleSheet, View } from 'react-native';

import { DOUBLE_TAP_TIME } from '#/kit/buttons/createTapGuard';
import { useBackPress, useLeavingGuard } from '#/kit/dialogs/useBackPress';
import { CLOSE_KEYBOARD_ON_DRAG } from '#/kit/lists/ScrollView';
import { SwiperFlatList } from '#/kit/lists/SwiperFlatList';
import { focus } from '#/platform/focus';

import { useMouseSwipe } from './useMouseSwipe';

export interface QuestionPagerHandle {
  jumpTo(index: number): void;
  /** Jumps to a slide after a dialog has closed, and moves the focus there. */
  pointOut(index: number): void;
}

interface QuestionPagerProps extends Pick<
  ScrollViewProps,
  'onScrollBeginDrag' | 'onScrollEndDrag' | 'onTouchEnd'
> {
  ref: Ref<QuestionPagerHandle>;
  slideKeys: string[];
  slideWidth: number;
  /** The space beside a centred slide. */
  inset?: number;
  index: number;
  /** On Android, Back then returns to the previous slide: a swipe from either edge counts as Back. */
  isAnswering: boolean;
  onIndexChange: (index: number) => void;
  renderSlide: (index: number) => ReactNode;
}

const MOUNTED_NEIGHBOURS = 2;

/**
 * Every slide has a frame, because a browser only snaps to elements that exist. Only the slides near the
 * current one have content, so a slide must keep its answer in the store.
 */
export function QuestionPager({
  ref,
  slideKeys,
  slideWidth,
  inset = 0,
  index,
  isAnswering,
  onIndexChange,
  renderSlide,
  ...scrollProps
}: QuestionPagerProps) {
  const list = useRef<FlatList<string>>(null);
  const frames = useRef<(View | null)[]>([]);
  const focusedIndex = useRef(index);
  const [openedAt] = useState(() => performance.now());

  // Android keeps the keyboard open for a field that was swiped away.
  useEffect(() => {
    if (focusedIndex.current !== index) Keyboard.dismiss();
  }, [index]);

  const scrollTo = (target: number, animated: boolean) => {
    const clamped = Math.min(Math.max(target, 0), slideKeys.length - 1);
    list.current?.scrollToOffset({ offset: clamped * slideWidth, animated });
    onIndexChange(clamped);
  };
  useImperativeHandle(ref, () => ({
    jumpTo: target => scrollTo(target, false),
    pointOut(target) {
      // A closing dialog first gives the focus back to its opener, which scrolls that into view.
      setTimeout(() => {
        const frame = frames.current[target];
        scrollTo(target, false);
        if (frame) focus.moveInto(frame);
      });
    },
  }));
  useMouseSwipe(list, index, target => scrollTo(target, true));
  // Leaving discards the answers of a timed quiz.
  useLeavingGuard(isAnswering);
  useBackPress(isAnswering && index > 0, () => scrollTo(index - 1, true));

  return (
    <SwiperFlatList
      {...scrollProps}
      flatListRef={list}
      slides={slideKeys}
      keyExtractor={key => key}
      initialNumToRender={slideKeys.length}
      removeClippedSubviews={false}
      getItemLayout={(_, position) => ({
        index: position,
        length: slideWidth,
        offset: position * slideWidth,
      })}
      snapToInterval={slideWidth}
      paddingHorizontal={inset}
      useSafeAreaViewInLandscape={false}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode={CLOSE_KEYBOARD_ON_DRAG}
      currentIndex={index}
      setCurrentIndex={onIndexChange}
      scrollToSlide={target => scrollTo(target, false)}
      // After the first layout and after a rotation.
      onContentSizeChange={() => scrollTo(index, false)}
      renderItem={({ index: position }) => (
        <View
          ref={frame => void (frames.current[position] = frame)}
          collapsable={false}
          // The second half of a double tap on "Let's go!" must not change an answer.
          onStartShouldSetResponderCapture={() => performance.now() - openedAt < DOUBLE_TAP_TIME}
          onFocus={() => {
            focusedIndex.current = position;
            if (position !== index) scrollTo(position, false);
          }}
          style={[styles.frame, { width: slideWidth }]}
        >
          <View style={StyleSheet.absoluteFill}>
            {Math.abs(position - index) <= MOUNTED_NEIGHBOURS && renderSlide(position)}
          </View>
        </View>
      )}
    />
  );
}

const styles = StyleSheet.create({ frame: { flexGrow: 1 } });
