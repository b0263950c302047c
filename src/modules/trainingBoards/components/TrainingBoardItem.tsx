import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { useAppSelector, useFlag } from '#/core/store/hooks';
import { Avatar } from '#/kit/images/Avatar';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { getTrainingBoardFlagKey } from '../constants';
import { trainingBoardSelector } from '../selectors';
import { ShareTrainingButton } from './ShareTrainingButton';

interface TrainingBoardItemProps {
  targetKey: string;
  isPending: boolean;
  onShare: (key: string) => void;
  onCancel: (key: string) => void;
}

const PICTURE_SIZE = metrics.GRIDx8;

export const TrainingBoardItem = memo(function TrainingBoardItem({
  targetKey,
  isPending,
  onShare,
  onCancel,
}: TrainingBoardItemProps) {
  const target = useAppSelector(state => trainingBoardSelector(state, targetKey));
  const isSharing = useFlag(getTrainingBoardFlagKey('TRAINING_SHARING', targetKey));
  if (!target) return null;

  const { displayName, displayImage } = target;
  return (
    <View role="group" aria-label={displayName} style={styles.row}>
      {target.type === 'user' ? (
        <Avatar width={PICTURE_SIZE} imageUrl={displayImage} {...target.initials} />
      ) : (
        <ImageWithPlaceholder
          source={displayImage ? { uri: displayImage } : null}
          placeholderIconName="school"
          width={PICTURE_SIZE}
          height={PICTURE_SIZE}
          borderRadius={metrics.BORDER_RADIUS}
        />
      )}
      <View style={styles.texts}>
        <ThemedText weight="bold" numberOfLines={2} useDefaultLineHeight>
          {displayName}
        </ThemedText>
        <ThemedText size="s" color={colors.ravenGrey} numberOfLines={2} useDefaultLineHeight>
          {target.displayType}
        </ThemedText>
      </View>
      <ShareTrainingButton
        hasShare={target.hasShare}
        isSharing={isSharing}
        isPending={isPending}
        onShare={() => onShare(targetKey)}
        onCancel={() => onCancel(targetKey)}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, paddingVertical: metrics.GRIDx2 },
  texts: { flex: 1 },
});
