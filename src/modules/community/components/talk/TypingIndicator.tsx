import { memo, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { textRuns } from '#/kit/text/textRuns';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';

import { SOCKET_EVENTS } from '../../constants';
import { communitySocket } from '../../realtime/communitySocket';

const TYPING_EXPIRY = 3000;

type TypingUser = { userId: string; displayName: string };

function useTypingUsers(talkId: number) {
  const [users, setUsers] = useState<TypingUser[]>([]);

  useEffect(() => {
    const timers = new Map<string, ReturnType<typeof setTimeout>>();
    const unbind = communitySocket.bindEventOnTalkChannel(talkId, SOCKET_EVENTS.TYPING, (_, metadata) => {
      if (!metadata?.user_id) return;
      const userId = String(metadata.user_id);
      const member = communitySocket.getMembersOnTalkChannel(talkId).find(({ id }) => String(id) === userId);
      const user = { userId, displayName: member?.info?.displayName || 'User' };
      setUsers(typing => (typing.some(other => other.userId === userId) ? typing : [...typing, user]));
      clearTimeout(timers.get(userId));
      const expire = () => setUsers(typing => typing.filter(other => other.userId !== userId));
      timers.set(userId, setTimeout(expire, TYPING_EXPIRY));
    });
    return () => {
      unbind();
      timers.forEach(timer => clearTimeout(timer));
    };
  }, [talkId]);

  return users;
}

function getTypingText(names: string[]) {
  const [user1, user2] = names.map(name => textRuns.wrapTextInBold(name));
  if (names.length === 1) return i18n.t('user_typing', { user: user1 });
  return names.length === 2 ? i18n.t('2_users_typing', { user1, user2 }) : i18n.t('users_typing');
}

export const TypingIndicator = memo(function TypingIndicator({ talkId }: { talkId: number }) {
  const names = useTypingUsers(talkId).map(user => user.displayName);
  if (names.length === 0) return null;
  return (
    <ThemedText
      accessibilityLiveRegion="polite"
      numberOfLines={1}
      style={[styles.line, commonStyles.interfaceDirection]}
    >
      {textRuns.formatBoldText(getTypingText(names), colors.ravenGrey)}
    </ThemedText>
  );
});

const styles = StyleSheet.create({
  line: { marginHorizontal: metrics.GRIDx3, marginVertical: metrics.GRIDx1 },
});
