import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { colors } from '#/core/colors';
import { DateUtils } from '#/core/dates/DateUtils';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedSpinner } from '#/kit/feedback/ThemedSpinner';
import { HTMLView } from '#/kit/html/HTMLView';
import { Avatar } from '#/kit/images/Avatar';
import { HeadingText } from '#/kit/text/HeadingText';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import type { ScreenOrientation } from '#/kit/theme/OrientationService';

import type { CommentWithReplies, StepComment } from './types';

export const AVATAR_SIZE = metrics.GRIDx6;

interface CommentThreadProps {
  item: CommentWithReplies;
  screenOrientation: ScreenOrientation;
  onAddCommentCallback: (commentId: number, userDisplayName?: string) => void;
  onLoadResponsesCallback: (commentId: number) => void;
}

const CommentItem = memo(function CommentItem({
  item,
  mediaMaxWidth,
}: {
  item: StepComment;
  mediaMaxWidth: number;
}) {
  return (
    <View style={styles.item}>
      <Avatar
        width={AVATAR_SIZE}
        imageUrl={item.userPicture}
        firstName={item.userFirstname}
        lastName={item.userLastname}
      />
      <View style={styles.card}>
        <ThemedText weight="bold">{item.userDisplayName}</ThemedText>
        <ThemedText size="s" style={styles.date}>
          {DateUtils.formatDate(item.commentDate)}
        </ThemedText>
        <HTMLView html={item.commentContent ?? ''} mediaMaxWidth={mediaMaxWidth} />
      </View>
    </View>
  );
});

const FooterLink = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Touchable accessibilityLabel={text} onPress={onPress} style={styles.footer}>
    <HeadingText type="more">{text.toUpperCase()}</HeadingText>
  </Touchable>
);

/** A learner sees the replies before being offered to add one. */
function CommentFooter({ item, onAddCommentCallback, onLoadResponsesCallback }: CommentThreadProps) {
  const { commentId, userDisplayName, nbComments = 0 } = item;
  if (item.subCommentsLoaded || nbComments === 0) {
    return (
      <FooterLink text={i18n.t('reply')} onPress={() => onAddCommentCallback(commentId, userDisplayName)} />
    );
  }
  if (item.subCommentsLoading) return <ThemedSpinner size="small" style={styles.footer} />;
  const text = nbComments > 1 ? i18n.t('see_replies', { nbComments }) : i18n.t('see_reply');
  return <FooterLink text={text} onPress={() => onLoadResponsesCallback(commentId)} />;
}

function BaseCommentThread(props: CommentThreadProps) {
  const { item, screenOrientation } = props;
  const getMediaWidth = (isReply: boolean) =>
    metrics.getMediaMaxWidthForComment(screenOrientation, true, isReply, AVATAR_SIZE);
  return (
    <View>
      <CommentItem item={item} mediaMaxWidth={getMediaWidth(false)} />
      <CommentFooter {...props} />
      {item.subComments.map(reply => (
        <View key={reply.commentId} style={styles.reply}>
          <CommentItem item={reply} mediaMaxWidth={getMediaWidth(true)} />
        </View>
      ))}
    </View>
  );
}

const CHANGING_FIELDS = ['nbComments', 'commentContent', 'subCommentsLoaded', 'subCommentsLoading'] as const;

/** The selector makes a new record of every thread whenever one comment changes. */
export const CommentThread = memo(
  BaseCommentThread,
  (before, after) =>
    before.screenOrientation === after.screenOrientation &&
    shallowEqual(before.item.subComments, after.item.subComments) &&
    CHANGING_FIELDS.every(field => before.item[field] === after.item[field]),
);

const styles = StyleSheet.create({
  item: { flexDirection: 'row', gap: metrics.GRIDx3 },
  card: {
    flex: 1,
    paddingHorizontal: metrics.GRIDx2,
    paddingTop: metrics.GRIDx2,
    paddingBottom: metrics.GRIDx1,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
  },
  // The palette's greys lack contrast on the card.
  date: { marginTop: metrics.GRIDx1 / 2, opacity: 0.8 },
  footer: {
    alignSelf: 'flex-end',
    justifyContent: 'center',
    height: metrics.INPUT_HEIGHT,
    paddingHorizontal: metrics.GRIDx2,
  },
  reply: { marginStart: metrics.GRIDx3 + AVATAR_SIZE, marginBottom: metrics.GRIDx3 },
});
