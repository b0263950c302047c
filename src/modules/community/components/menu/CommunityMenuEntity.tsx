import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppDispatch, useAppStore } from '#/core/store/hooks';
import { IconButton } from '#/kit/buttons/IconButton';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';

import { DIRECT_CONVERSATION_ENTITY_ID, USER_SEARCH_SCREEN } from '../../constants';
import { onEntityPress } from '../../navActions';
import {
  currentBoardIdSelector,
  currentEntityIdSelector,
  currentTalkIdSelector,
  type MenuEntityItem,
} from '../../selectors/menu';
import { ICON_SIZE, SectionArrow } from '../SectionArrow';
import { CommunityMenuBoard, DirectMessagesList } from './CommunityMenuBoard';
import { menuStyles } from './CommunityMenuTalk';

function NewConversationButton() {
  const store = useAppStore();
  const { primary } = useColors();
  const openUserSearch = () => {
    const state = store.getState();
    NavigationService.navigate(USER_SEARCH_SCREEN, {
      title: 'DIRECT MESSAGE',
      talkId: currentTalkIdSelector(state),
      entityId: currentEntityIdSelector(state),
      boardId: currentBoardIdSelector(state),
    });
    // The drawer only closes by itself when the route changes.
    if (NavigationService.getCurrentScreen() === USER_SEARCH_SCREEN) NavigationService.closeDrawer();
  };
  return (
    <IconButton
      name="add"
      size={20}
      color={primary}
      accessibilityLabel={i18n.t('message_user')}
      onPress={openUserSearch}
      style={styles.add}
    />
  );
}

export const CommunityMenuEntity = memo(function CommunityMenuEntity({
  entityId,
  entityTitle,
  isOpen,
  boards,
}: MenuEntityItem) {
  const dispatch = useAppDispatch();
  const isDirect = entityId === DIRECT_CONVERSATION_ENTITY_ID;
  const Board = isDirect ? DirectMessagesList : CommunityMenuBoard;
  return (
    <View>
      <View style={styles.header}>
        <Touchable
          aria-expanded={isOpen}
          hitSlop={0}
          onPress={() => dispatch(onEntityPress(entityId))}
          style={[menuStyles.row, styles.toggle]}
        >
          <SectionArrow isOpen={isOpen} />
          <ThemedText size="s" weight="bold" numberOfLines={1} style={menuStyles.title}>
            {entityTitle.toUpperCase()}
          </ThemedText>
        </Touchable>
        {isDirect && <NewConversationButton />}
      </View>
      <View style={styles.boards}>
        {boards.map(board => (
          <Board key={board.boardId} {...board} entityId={entityId} />
        ))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center' },
  // Not on the grid: the menu doesn't grow with it on tablets, and long titles need the room.
  toggle: { flex: 1, gap: 8, paddingEnd: 4 },
  add: { marginEnd: 10 },
  boards: { marginStart: ICON_SIZE },
});
