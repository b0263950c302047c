import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { ThumbnailTitle } from '#/kit/cards/ThumbnailTitle';
import { metrics } from '#/kit/theme/metrics';

import type { TrainingHeadingData } from '../../selectors/training';

export function SharedTrainingCard({ image, title, type }: TrainingHeadingData) {
  return (
    <ThumbnailTitle imageSource={{ uri: image }} title={title} subtitle={type} containerStyle={styles.card} />
  );
}

const styles = StyleSheet.create({
  card: {
    padding: metrics.CARD_PADDING,
    borderWidth: 1,
    borderColor: colors.catskillWhite,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
  },
});
