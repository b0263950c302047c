import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import type { CommunityDrawerParams } from '#/core/navigation/routes';
import { useAppSelector } from '#/core/store/hooks';
import { IconButton } from '#/kit/buttons/IconButton';
import { metrics } from '#/kit/theme/metrics';

import { canPostMessageSelector, talkSelector } from '../../selectors/records';
import { getTalkSystemMessageByEntity } from '../../utils';
import { columnStyle } from '../layout';
import { AnsweredMessagePreview } from '../message/AnsweredMessagePreview';
import { AttachmentsStrip } from '../message/AttachmentsStrip';
import { MessageComposer } from './MessageComposer';
import { TalkInfoBox } from './TalkInfoBox';
import { TypingIndicator } from './TypingIndicator';
import type { Draft } from './useDraft';
import { useIsTalkLoading } from './useTalkFlags';

interface TalkFooterProps {
  talk: CommunityDrawerParams['Talk1'];
  draft: Draft;
  onPressPlusButton: () => void;
  onSent: () => void;
}

function useAfterLoading(talkId: number, callback: () => void) {
  const isLoading = useIsTalkLoading(talkId);
  const wasLoading = useRef(isLoading);
  const onLoaded = useEffectEvent(callback);
  useEffect(() => {
    if (wasLoading.current && !isLoading) onLoaded();
    wasLoading.current = isLoading;
  }, [isLoading]);
}

/** Everything below the messages: notices, the composer and what is about to be sent. */
export function TalkFooter({ talk, draft, onPressPlusButton, onSent }: TalkFooterProps) {
  const { talkId, entityId, title = '', isDefaultTalkOfBoard = false } = talk;
  const { input, replyTargetId, attachments } = draft;
  const messageIds = useAppSelector(state => talkSelector(state, talkId)?.messages) ?? [];
  const canPost = useAppSelector(state => canPostMessageSelector(state, talkId));
  const notice = getTalkSystemMessageByEntity(
    entityId,
    isDefaultTalkOfBoard,
    title,
    messageIds.length,
    canPost,
  );

  useAfterLoading(talkId, () => {
    if (messageIds.length === 0) input.current?.focus();
  });

  return (
    <>
      <View style={columnStyle}>
        {notice ? <TalkInfoBox content={notice} /> : null}
        <TypingIndicator talkId={talkId} />
      </View>
      {canPost && (
        <View style={styles.bar}>
          <View style={columnStyle}>
            {replyTargetId !== null && messageIds.includes(replyTargetId) && (
              <View style={styles.reply}>
                <View style={styles.replyPreview}>
                  <AnsweredMessagePreview messageId={replyTargetId} talkId={talkId} showsEditedMark={false} />
                </View>
                <IconButton
                  name="fail"
                  size={14}
                  color={colors.ravenGrey}
                  accessibilityLabel={i18n.t('cancel')}
                  onPress={draft.cancelReply}
                />
              </View>
            )}
            <MessageComposer
              talkId={talkId}
              inputRef={input}
              currentReplyMessageId={replyTargetId}
              attachments={attachments}
              isPicking={draft.isPicking}
              onPressPlusButton={onPressPlusButton}
              onSuccessCallback={onSent}
            />
            <AttachmentsStrip
              files={attachments}
              removeFile={draft.removeAttachment}
              contentContainerStyle={styles.files}
            />
          </View>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  bar: { borderTopWidth: 1, borderTopColor: colors.catskillWhite, backgroundColor: colors.white },
  reply: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx3,
    paddingTop: metrics.GRIDx2,
    paddingBottom: metrics.GRIDx1,
    paddingStart: metrics.GRIDx2,
    paddingEnd: metrics.GRIDx4,
  },
  replyPreview: { flex: 1 },
  files: { paddingHorizontal: metrics.GRIDx3, paddingBottom: metrics.GRIDx2 },
});
