import { memo, use } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { HTMLView } from '#/kit/html/HTMLView';
import { Avatar } from '#/kit/images/Avatar';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import type { CommunityMessageView } from '../../selectors/views';
import { Caption } from '../Caption';
import { useContentWidth } from '../layout';
import { AnsweredMessagePreview } from './AnsweredMessagePreview';
import { AttachmentsStrip } from './AttachmentsStrip';
import { MessageReactionsRow } from './MessageReactionsRow';
import { SelectMessageContext } from './MessageTouchable';
import type { PlayingVideo } from './MessageVideoAttachment';
import { TrainingShareMessage } from './TrainingShareMessage';

const PIN_STRIP_WIDTH = 5;

interface MessageCardProps {
  view: CommunityMessageView;
  /** Without it the card shows neither the answered message nor reactions. */
  talkId?: number;
  playingVideo?: PlayingVideo;
}

function CardHeader({ view }: { view: CommunityMessageView }) {
  const { primary } = useColors();
  const select = use(SelectMessageContext);
  // The row itself isn't accessible, or VoiceOver couldn't reach the links and buttons inside.
  const readerProps =
    device.system === 'ios' && select
      ? ({ accessible: true, role: 'button', onAccessibilityTap: select } as const)
      : undefined;
  return (
    <View {...readerProps} style={styles.header}>
      <Avatar width={40} imageUrl={view.picture} firstName={view.firstname} lastName={view.lastname} />
      <View style={styles.headerTexts}>
        {view.isPinned && (
          <View style={styles.pin}>
            <Icon name="pin" size={device.isTablet ? 12 : 10} color={primary} />
            <Caption>{i18n.t('pinned')}</Caption>
          </View>
        )}
        {view.isEdited && <Caption>{i18n.t('edited')}</Caption>}
        <ThemedText weight="bold" numberOfLines={1}>
          {view.displayname}
        </ThemedText>
        <Caption>{view.date}</Caption>
      </View>
    </View>
  );
}

export const MessageCard = memo(function MessageCard({ view, talkId, playingVideo }: MessageCardProps) {
  const { message, training, answeredMessage, files, isPinned } = view;
  const { primary } = useColors();
  const contentWidth = useContentWidth();
  const select = use(SelectMessageContext);
  return (
    <View style={[styles.card, isPinned && styles.pinnedCard]}>
      {isPinned && <View style={[styles.pinStrip, { backgroundColor: primary }]} />}
      <CardHeader view={view} />
      {answeredMessage && talkId !== undefined && (
        <View style={styles.answered}>
          <AnsweredMessagePreview
            messageId={answeredMessage.messageId}
            talkId={talkId}
            isRemoved={answeredMessage.isRemoved}
          />
        </View>
      )}
      {training ? (
        <TrainingShareMessage message={message} training={training} />
      ) : (
        <>
          {message ? <HTMLView html={message} mediaMaxWidth={contentWidth} onLongPressLink={select} /> : null}
          <AttachmentsStrip files={files} playingVideo={playingVideo} contentContainerStyle={styles.files} />
        </>
      )}
      {talkId !== undefined && <MessageReactionsRow messageId={view.messageId} talkId={talkId} />}
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    padding: metrics.CARD_PADDING,
    borderWidth: 1,
    // Without it, Android draws nothing once a message is unpinned and `pinnedCard` is removed.
    borderStartWidth: 1,
    borderColor: colors.catskillWhite,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  pinnedCard: { borderStartWidth: 0, paddingStart: metrics.CARD_PADDING + PIN_STRIP_WIDTH },
  pinStrip: { position: 'absolute', top: 0, bottom: 0, start: 0, width: PIN_STRIP_WIDTH },
  header: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx2, marginBottom: metrics.GRIDx1 },
  headerTexts: { flex: 1, gap: 2 },
  pin: { flexDirection: 'row', alignItems: 'center', gap: metrics.GRIDx1 },
  answered: { marginTop: metrics.GRIDx1 },
  files: { paddingTop: metrics.GRIDx1 },
});
