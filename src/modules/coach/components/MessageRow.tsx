import dayjs from 'dayjs';
import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { colors, systemColors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { useFlag } from '#/core/store/hooks';
import { createTapGuard } from '#/kit/buttons/createTapGuard';
import { Touchable } from '#/kit/buttons/Touchable';
import { Avatar } from '#/kit/images/Avatar';
import { useImageSource } from '#/kit/images/useImageSource';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import { MESSAGE_FLAGS } from '../constants';
import { COACH } from '../selectors';
import type { ChatMessage, QuickReply } from '../types';
import { MessageAttachment } from './MessageAttachment';

interface MessageRowProps {
  message: ChatMessage;
  olderUserId?: string;
  newerUserId?: string;
  offersReplies: boolean;
  onQuickReply: (value: string) => void;
}

const AVATAR_SIZE = 36;

function SenderAvatar({ user: { name, avatar } }: Pick<ChatMessage, 'user'>) {
  const imageProps = useImageSource(avatar);
  if (avatar) return <Image {...imageProps} accessible accessibilityLabel={name} style={styles.avatar} />;
  const [firstName, lastName] = name.split(' ');
  return (
    <View accessible role="img" aria-label={name}>
      <Avatar width={AVATAR_SIZE} firstName={firstName} lastName={lastName} />
    </View>
  );
}

/** The coach's answer can bring new choices under the finger. */
const onFirstTap = createTapGuard();

function QuickReplies({ values, onPress }: { values: QuickReply[]; onPress: (value: string) => void }) {
  const { primary } = useColors();
  const isPosting = useFlag(MESSAGE_FLAGS.loading);
  return (
    <View style={styles.replies}>
      {values.map(({ title, value }, index) => (
        <Touchable
          key={index}
          disabled={isPosting}
          onPress={() => onFirstTap(() => onPress(value))}
          style={[styles.reply, { borderColor: primary }]}
        >
          <ThemedText weight="bold" size="s" color={primary} align="center">
            {title}
          </ThemedText>
        </Touchable>
      ))}
    </View>
  );
}

export const MessageRow = memo(function MessageRow({
  message,
  olderUserId,
  newerUserId,
  offersReplies,
  onQuickReply,
}: MessageRowProps) {
  const { user, userId, text, createdAt, attachment, quickReplies } = message;
  const isOwn = user._id !== COACH._id;
  const endsRun = newerUserId !== userId;
  const followsOtherSender = olderUserId !== undefined && olderUserId !== userId;
  const hasAvatar = !(quickReplies && !text && followsOtherSender);
  const replies = offersReplies && quickReplies?.values;

  return (
    <View style={[styles.row, isOwn && styles.ownRow, endsRun && styles.endOfRun]}>
      <View style={styles.avatar}>{hasAvatar && <SenderAvatar user={user} />}</View>
      <View style={[styles.bubble, isOwn && styles.ownBubble, attachment && styles.cardBubble]}>
        {attachment && <MessageAttachment attachment={attachment} />}
        {text ? (
          <View style={styles.texts}>
            <ThemedText selectable useDefaultLineHeight>
              {text}
            </ThemedText>
            {endsRun && createdAt ? (
              <ThemedText size="s" align={isOwn ? 'right' : 'left'}>
                {dayjs(createdAt).format(i18n.t('time_format'))}
              </ThemedText>
            ) : null}
          </View>
        ) : null}
        {replies && <QuickReplies values={replies} onPress={onQuickReply} />}
      </View>
    </View>
  );
});

const { my_messages_background, other_messages_background } = systemColors.chat.messages;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, marginBottom: metrics.GRIDx1 },
  ownRow: { flexDirection: 'row-reverse' },
  endOfRun: { marginBottom: metrics.GRIDx3 },
  avatar: { width: AVATAR_SIZE, height: AVATAR_SIZE, borderRadius: AVATAR_SIZE / 2 },
  bubble: { flexShrink: 1, maxWidth: '80%', borderRadius: 8, backgroundColor: other_messages_background },
  // The card and its margins, so that a long text wraps under it.
  cardBubble: { width: 280 },
  ownBubble: { borderBottomEndRadius: 0, backgroundColor: my_messages_background },
  texts: { gap: 4, paddingHorizontal: 12, paddingVertical: 10 },
  replies: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, padding: 10 },
  reply: {
    flexGrow: 1,
    justifyContent: 'center',
    minHeight: 44,
    maxWidth: '100%',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 22,
    backgroundColor: colors.white,
  },
});
