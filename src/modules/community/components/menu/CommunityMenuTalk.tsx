import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { useAppDispatch } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { NumberBadge } from '#/kit/feedback/NumberBadge';
import { Avatar } from '#/kit/images/Avatar';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import { DIRECT_CONVERSATION_ENTITY_ID } from '../../constants';
import { onTalkPress } from '../../navActions';
import type { MenuTalkItem } from '../../selectors/menu';
import { UserStatusDot } from '../people/UserStatusDot';

export const BULLET_SIZE = 22;
export const TALK_ICON_SIZE = 20;

export const menuStyles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx2,
    minHeight: 44,
    paddingHorizontal: metrics.GRIDx2,
  },
  bullet: { width: BULLET_SIZE, alignItems: 'center' },
  title: { flex: 1 },
});

function getIconName({ isPrivateTalk, isBoard }: MenuTalkItem) {
  if (isPrivateTalk) return 'nav-lock';
  return isBoard ? 'nav-board' : 'nav-user';
}

type CommunityMenuTalkProps = MenuTalkItem & { boardId: number; entityId: number };

export const CommunityMenuTalk = memo(function CommunityMenuTalk({
  boardId,
  entityId,
  ...talk
}: CommunityMenuTalkProps) {
  const dispatch = useAppDispatch();
  const { primary } = useColors();
  return (
    <Touchable
      aria-current={talk.isFocused}
      accessibilityState={{ selected: talk.isFocused }}
      hitSlop={0}
      onPress={() => dispatch(onTalkPress(talk.talkId, boardId, entityId))}
      style={[menuStyles.row, talk.isFocused && styles.focused]}
    >
      <View style={menuStyles.bullet}>
        {entityId === DIRECT_CONVERSATION_ENTITY_ID ? (
          <>
            <Avatar
              width={BULLET_SIZE}
              imageUrl={talk.picture}
              firstName={talk.firstName}
              lastName={talk.lastName}
            />
            <UserStatusDot userId={talk.userId} size={8} />
          </>
        ) : (
          <Icon name={getIconName(talk)} size={TALK_ICON_SIZE} color={primary} />
        )}
      </View>
      <ThemedText
        weight={talk.isFocused ? 'bold' : 'medium'}
        color={talk.isFocused ? primary : colors.text}
        numberOfLines={1}
        style={menuStyles.title}
      >
        {talk.talkTitle}
      </ThemedText>
      <NumberBadge number={talk.nbUnread} maxNumber={9} />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  focused: { borderRadius: 4, backgroundColor: colors.polarGrey },
});
