import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { EventBus } from '#/core/services/EventBus';
import { useAppDispatch } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import { reactToMessage } from '../../actions';
import type { MessageReaction } from '../../types';
import { useEmoji, useReactions } from './useReactions';

const HIGHEST_COUNT = 99;

type Place = { messageId: number; talkId: number };

function ReactionChip({
  reaction,
  index,
  messageId,
  talkId,
}: Place & { reaction: MessageReaction; index: number }) {
  const { community_reaction_id: reactionId, nbReactions, reacted } = reaction;
  const dispatch = useAppDispatch();
  const { primary } = useColors();
  const emoji = useEmoji(reactionId);
  const count = nbReactions > HIGHEST_COUNT ? `+${HIGHEST_COUNT}` : String(nbReactions);

  const showUsers = () =>
    EventBus.emit(EventBus.EVENTS.OPEN_USERS_REACTIONS_LIST, {
      messageId,
      reactionId,
      reactionTabIndex: index,
      talkId,
    });

  return (
    <Touchable
      accessibilityLabel={`${emoji} ${count}`}
      accessibilityState={{ selected: reacted }}
      aria-pressed={reacted}
      onPress={() => dispatch(reactToMessage(messageId, reactionId, talkId))}
      onLongPress={showUsers}
      style={[styles.chip, reacted && { borderColor: primary }]}
    >
      <ThemedText size="l" useDefaultLineHeight>
        {emoji}
      </ThemedText>
      <ThemedText size="s" weight={reacted ? 'bold' : 'regular'} color={reacted ? primary : colors.text}>
        {count}
      </ThemedText>
    </Touchable>
  );
}

export const MessageReactionsRow = memo(function MessageReactionsRow(place: Place) {
  const reactions = useReactions(place.messageId);
  if (reactions.length === 0) return null;
  return (
    <View style={styles.row}>
      {reactions.map((reaction, index) => (
        <ReactionChip key={reaction.community_reaction_id} reaction={reaction} index={index} {...place} />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 1.5 * metrics.GRIDx1, marginTop: metrics.GRIDx2 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx1,
    minHeight: 32,
    paddingHorizontal: metrics.GRIDx2,
    borderWidth: 1.25,
    borderColor: colors.transparent,
    borderRadius: metrics.BORDER_RADIUS_ROUNDED,
    backgroundColor: colors.polarGrey,
  },
});
