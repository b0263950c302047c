import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScrollView as GestureScrollView } from 'react-native-gesture-handler';

import { colors } from '#/core/colors';
import { useAppSelector } from '#/core/store/hooks';
import { createTapGuard } from '#/kit/buttons/createTapGuard';
import { Touchable } from '#/kit/buttons/Touchable';
import { Separator } from '#/kit/images/Separator';
import { ScrollView } from '#/kit/lists/ScrollView';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { allReactionsSelector } from '../../selectors/records';
import { useTalkWidth } from '../layout';

export const CONTAINER_TOTAL_HEIGHT = 85;

const ROW_HEIGHT = 75;
const VISIBLE_CELLS = 6;

/** The picker takes taps until it has slid away, and a second one would take the reaction back. */
const onFirstTap = createTapGuard();

export const ReactionsPicker = memo(function ReactionsPicker({
  onPick,
}: {
  onPick: (reactionId: number) => void;
}) {
  const reactions = useAppSelector(allReactionsSelector);
  const width = useTalkWidth() / VISIBLE_CELLS;
  return (
    <View style={styles.picker}>
      <ScrollView
        Component={GestureScrollView}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.cells}
      >
        {reactions.map(({ id, emoji }) => (
          <Touchable
            key={id}
            useGestureHandler
            hitSlop={0}
            onPress={() => onFirstTap(() => onPick(id))}
            style={[styles.cell, { width }]}
          >
            <ThemedText size="xxl" useDefaultLineHeight>
              {emoji}
            </ThemedText>
          </Touchable>
        ))}
      </ScrollView>
      <Separator color={colors.separator} height={1} />
    </View>
  );
});

const styles = StyleSheet.create({
  picker: { flex: 1, alignSelf: 'flex-start' },
  cells: { paddingHorizontal: metrics.GRIDx6 },
  cell: { height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
});
