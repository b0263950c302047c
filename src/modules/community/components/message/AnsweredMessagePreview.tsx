import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { HiddenText } from '#/kit/accessibility/HiddenText';
import { Avatar } from '#/kit/images/Avatar';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { Caption } from '../Caption';
import { MessageTouchable } from './MessageTouchable';
import { useMessageView } from './useMessageView';

interface AnsweredMessagePreviewProps {
  messageId: number;
  talkId: number;
  /** The server reported the message as removed. */
  isRemoved?: boolean;
  showsEditedMark?: boolean;
}

/** The author and date of the message being replied to, if it is stored. */
export const AnsweredMessagePreview = memo(function AnsweredMessagePreview({
  messageId,
  talkId,
  isRemoved = false,
  showsEditedMark = true,
}: AnsweredMessagePreviewProps) {
  const view = useMessageView(messageId);
  const isHeld = view?.displayname || view?.date || view?.training || view?.message;

  if (isRemoved || !isHeld) {
    return (
      <View style={styles.box}>
        <ThemedText color={colors.ravenGrey}>{i18n.t('answer_deleted')}</ThemedText>
      </View>
    );
  }
  return (
    <MessageTouchable
      onPress={() => NavigationService.navigate('AnsweredMessage', { messageId, talkId })}
      style={styles.box}
    >
      <HiddenText>{i18n.t('replied_message')}</HiddenText>
      <Avatar width={30} imageUrl={view.picture} firstName={view.firstname} lastName={view.lastname} />
      <View style={styles.fill}>
        {showsEditedMark && view.isEdited && <Caption>{i18n.t('edited')}</Caption>}
        <View style={styles.line}>
          <ThemedText weight="bold" numberOfLines={2} style={styles.name}>
            {view.displayname}
          </ThemedText>
          <Caption>{view.date}</Caption>
        </View>
      </View>
    </MessageTouchable>
  );
});

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx2,
    minHeight: 44,
    padding: metrics.GRIDx2,
    borderWidth: 1,
    borderColor: colors.catskillWhite,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.white,
  },
  fill: { flex: 1 },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: metrics.GRIDx2,
  },
  name: { flexShrink: 1 },
});
