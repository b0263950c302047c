/*
 * Lets the user give a mark by pressing one of a row of stars. The parent holds the rating: a
 * press only reports the mark, and the stars change when `rating` comes back.
 */
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { Option } from './Option';
import { questionStyles } from './questionStyles';
import { MARKS, Star } from './Star';

interface RatingStarsProps {
  /**
   * Marks start at 1, so 0 means that none is chosen: no star is filled and no option is checked.
   */
  rating?: number;
  onPress: (rating: number) => void;
}

/**
 * With a rating of 4, stars 1 to 4 are filled, but only option 4 is checked and has a bold number.
 */
export function RatingStars({ rating = 0, onPress }: RatingStarsProps) {
  return (
    <View role="radiogroup" style={[questionStyles.box, styles.row]}>
      {MARKS.map(mark => (
        <Option
          key={mark}
          role="radio"
          label={`${mark}/${MARKS.length}`}
          isChecked={mark === rating}
          onPress={() => onPress(mark)}
          style={styles.option}
        >
          <Star fill={Number(mark <= rating)} />
          <ThemedText
            size="s"
            weight={mark === rating ? 'bold' : 'regular'}
            color={mark === rating ? colors.text : colors.ravenGrey}
          >
            {mark}
          </ThemedText>
        </Option>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingHorizontal: '1%' },
  option: { flex: 1, alignItems: 'center', gap: metrics.GRIDx1, paddingVertical: metrics.GRIDx4 },
});
