import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';

const STARS = [1, 2, 3, 4, 5];

const labelOf = (rating: number) => `${rating}/${STARS.length}`;

function Star({ size, fill }: { size: number; fill: number }) {
  const { primary } = useColors();
  return (
    <View>
      <Icon name="star-rounded" size={size} color={fill >= 1 ? primary : colors.heatherGrey} />
      {fill > 0 && fill < 1 && (
        <View style={[styles.partial, { width: fill * size }]}>
          <Icon name="star-rounded" size={size} color={primary} style={{ width: size }} />
        </View>
      )}
    </View>
  );
}

export function StarRating({ rating, size = 14 }: { rating: number; size?: number }) {
  return (
    <View accessible role="img" aria-label={labelOf(rating)} style={styles.stars}>
      {STARS.map(star => (
        <Star key={star} size={size} fill={rating - star + 1} />
      ))}
    </View>
  );
}

export function StarPicker({ rating, onPick }: { rating: number; onPick: (rating: number) => void }) {
  return (
    <View role="radiogroup" aria-label={i18n.t('review_training')} style={styles.picker}>
      {STARS.map(star => (
        <Touchable
          key={star}
          accessibilityRole="radio"
          accessibilityLabel={labelOf(star)}
          aria-checked={star === rating}
          hitSlop={0}
          onPress={() => onPick(star)}
          style={styles.choice}
        >
          <Star size={30} fill={rating - star + 1} />
        </Touchable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  stars: { flexDirection: 'row', gap: 2 },
  partial: { position: 'absolute', top: 0, bottom: 0, start: 0, overflow: 'hidden' },
  picker: { flexDirection: 'row', justifyContent: 'center' },
  choice: { width: 52, height: 48, alignItems: 'center', justifyContent: 'center' },
});
