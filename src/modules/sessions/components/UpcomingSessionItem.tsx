import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { NavigationService } from '#/core/navigation/NavigationService';
import { ListCard } from '#/kit/cards/ListCard';
import { formatSessionRows } from '#/kit/cards/sessionRows';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { useIsNarrow } from '#/kit/theme/useIsNarrow';

import type { UpcomingSessionRow } from '../selectors';

export const UpcomingSessionItem = memo(function UpcomingSessionItem({ item }: { item: UpcomingSessionRow }) {
  const { moduleTitle: title, trainingTitle, imageUri, sessionId } = item;
  // Beside the image, the dates would not fit on their lines.
  const isNarrow = useIsNarrow();
  return (
    <ListCard
      title={title}
      subtitle={trainingTitle}
      imageUri={imageUri}
      imageFillStart={!isNarrow}
      data={formatSessionRows(item)}
      onPress={() => NavigationService.navigate('SessionDetail', { title, sessionId: Number(sessionId) })}
      containerStyle={styles.card}
    />
  );
});

const styles = StyleSheet.create({
  card: { ...commonStyles.column, marginBottom: metrics.GRIDx3 },
});
