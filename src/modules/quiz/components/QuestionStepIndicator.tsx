import { memo, useEffect, useEffectEvent, useRef, useState } from 'react';
import { type FlatList, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { Pressable } from '#/kit/buttons/Pressable';
import { List } from '#/kit/lists/List';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

const INDICATOR_HEIGHT = metrics.GRIDx10;

const CELL_WIDTH = device.isTablet ? 56 : 44;
const CIRCLE_SIZE = device.isTablet ? 36 : 28;

interface CircleProps {
  index: number;
  isCurrent: boolean;
  isLast: boolean;
  onPress?: (index: number) => void;
}

const Circle = memo(function Circle({ index, isCurrent, isLast, onPress }: CircleProps) {
  return (
    <Pressable
      role="tab"
      aria-selected={isCurrent}
      disabled={!onPress}
      onPress={() => onPress?.(index)}
      style={styles.cell}
    >
      <View style={[styles.line, index > 0 && styles.joined]} />
      <View style={[styles.circle, isCurrent && styles.current]}>
        <ThemedText size="s" weight="bold" color={isCurrent ? colors.white : colors.text}>
          {index + 1}
        </ThemedText>
      </View>
      <View style={[styles.line, !isLast && styles.joined]} />
    </Pressable>
  );
});

interface QuestionStepIndicatorProps {
  slides: string[];
  currentIndex: number;
  onPressStepIndicator?: (index: number) => void;
}

export function QuestionStepIndicator({
  slides,
  currentIndex,
  onPressStepIndicator,
}: QuestionStepIndicatorProps) {
  const list = useRef<FlatList<string>>(null);
  const [width, setWidth] = useState(0);

  const centre = (animated: boolean) => {
    const offset = Math.max((currentIndex + 0.5) * CELL_WIDTH - width / 2, 0);
    if (width > 0) list.current?.scrollToOffset({ offset, animated });
  };
  const follow = useEffectEvent(centre);
  useEffect(() => follow(true), [currentIndex]);
  useEffect(() => follow(false), [width]);

  return (
    <View
      role="tablist"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={styles.band}
    >
      <List
        listRef={list}
        horizontal
        bounces={false}
        data={slides}
        keyExtractor={key => key}
        initialNumToRender={slides.length}
        getItemLayout={(_, index) => ({ index, length: CELL_WIDTH, offset: index * CELL_WIDTH })}
        paddingHorizontal={Math.max((width - slides.length * CELL_WIDTH) / 2, 0)}
        useSafeAreaViewInLandscape={false}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={() => centre(false)}
        renderItem={({ index }) => (
          <Circle
            index={index}
            isCurrent={index === currentIndex}
            isLast={index === slides.length - 1}
            onPress={onPressStepIndicator}
          />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  band: { height: INDICATOR_HEIGHT },
  cell: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    width: CELL_WIDTH,
    height: INDICATOR_HEIGHT - 8,
    borderRadius: CELL_WIDTH / 2,
  },
  line: { flex: 1, height: 1 },
  joined: { backgroundColor: colors.bittersweet },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    width: CIRCLE_SIZE,
    height: CIRCLE_SIZE,
    borderWidth: 1,
    borderColor: colors.bittersweet,
    borderRadius: CIRCLE_SIZE / 2,
    backgroundColor: colors.white,
  },
  current: { backgroundColor: colors.bittersweet },
});
