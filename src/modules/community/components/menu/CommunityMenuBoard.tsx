import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { useAppDispatch } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { NumberBadge } from '#/kit/feedback/NumberBadge';
import { ImageWithPlaceholder } from '#/kit/images/ImageWithPlaceholder';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';

import { onBoardPress } from '../../navActions';
import type { MenuBoardItem } from '../../selectors/menu';
import { BULLET_SIZE, CommunityMenuTalk, menuStyles, TALK_ICON_SIZE } from './CommunityMenuTalk';

type BoardProps = MenuBoardItem & { entityId: number };

/** The menu model is rebuilt on every change, so its lists are compared by content. */
const isSameBoard = ({ talks, ...board }: BoardProps, { talks: nextTalks, ...nextBoard }: BoardProps) =>
  shallowEqual(board, nextBoard) &&
  talks.length === nextTalks.length &&
  talks.every((talk, index) => shallowEqual(talk, nextTalks[index]));

const TalkRows = ({ talks, boardId, entityId }: BoardProps) =>
  talks.map(talk => <CommunityMenuTalk key={talk.talkId} {...talk} boardId={boardId} entityId={entityId} />);

export const DirectMessagesList = memo(TalkRows, isSameBoard);

export const CommunityMenuBoard = memo(function CommunityMenuBoard(board: BoardProps) {
  const dispatch = useAppDispatch();
  const { primary } = useColors();
  return (
    <>
      <Touchable
        aria-expanded={board.talks.length > 0}
        hitSlop={0}
        onPress={() => dispatch(onBoardPress(board.boardId))}
        style={menuStyles.row}
      >
        <View style={menuStyles.bullet}>
          {board.isGeneral ? (
            <Icon name="bullhorn" size={TALK_ICON_SIZE} color={primary} />
          ) : (
            <ImageWithPlaceholder
              source={{ uri: board.picture }}
              placeholderIconName="school"
              width={BULLET_SIZE}
              height={BULLET_SIZE}
              borderRadius={2}
            />
          )}
        </View>
        <ThemedText weight="medium" numberOfLines={1} style={menuStyles.title}>
          {board.boardTitle}
        </ThemedText>
        <NumberBadge number={board.nbUnread} maxNumber={9} />
      </Touchable>
      <View style={styles.talks}>
        <TalkRows {...board} />
      </View>
    </>
  );
}, isSameBoard);

const styles = StyleSheet.create({
  talks: { marginStart: BULLET_SIZE + metrics.GRIDx2 },
});
