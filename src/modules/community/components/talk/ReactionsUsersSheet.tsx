import { memo, useEffect, useRef, useState } from 'react';
import { type FlatList, Keyboard, type ListRenderItem, StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Analytics } from '#/core/services/Analytics';
import { EventBus } from '#/core/services/EventBus';
import { Touchable } from '#/kit/buttons/Touchable';
import type { BottomSheetHandle } from '#/kit/dialogs/BottomSheet';
import { BottomSheetBox } from '#/kit/dialogs/BottomSheetBox';
import { Separator } from '#/kit/images/Separator';
import { List } from '#/kit/lists/List';
import { ThemedText } from '#/kit/text/ThemedText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

import type { MessageReaction, ReactionUser } from '../../types';
import { getRoleLabel, toId } from '../../utils';
import { useTalkWidth } from '../layout';
import { useEmoji, useReactions } from '../message/useReactions';
import { MemberRow } from '../people/MemberRow';

const PANEL_HEIGHT = 290;
const TAB_HEIGHT = 80;
const MAX_VISIBLE_TABS = 3.7;

type Selection = { messageId: number; reactionId: number };

interface ReactionTabProps {
  reaction: MessageReaction;
  width: number;
  isSelected: boolean;
  onPress: () => void;
}

function ReactionTab({ reaction, width, isSelected, onPress }: ReactionTabProps) {
  const { primary } = useColors();
  const emoji = useEmoji(reaction.community_reaction_id);
  return (
    <Touchable
      accessibilityRole="tab"
      aria-selected={isSelected}
      hitSlop={0}
      onPress={onPress}
      style={[styles.tab, { width }, isSelected && { borderBottomColor: primary }]}
    >
      <ThemedText size="xxl" useDefaultLineHeight>
        {emoji}
      </ThemedText>
      <ThemedText weight={isSelected ? 'bold' : 'regular'} color={isSelected ? primary : colors.text}>
        {reaction.nbReactions}
      </ThemedText>
    </Touchable>
  );
}

const renderUser: ListRenderItem<ReactionUser> = ({ item: { avatar, displayName, idrole } }) => {
  const [firstname = '', lastname = ''] = displayName?.split(' ') ?? [];
  const names = { firstname, lastname, displayName: displayName ?? '' };
  const person = { ...names, picture: avatar ?? '', roleName: getRoleLabel(idrole) };
  return <MemberRow person={person} avatarWidth={metrics.GRIDx7} nameWeight="medium" style={styles.user} />;
};

function ReactionsUsers({ messageId, reactionId, onSelect }: Selection & { onSelect: (id: number) => void }) {
  const tabs = useRef<FlatList<MessageReaction>>(null);
  const reactions = useReactions(messageId);
  const tabWidth = useTalkWidth() / Math.min(reactions.length, MAX_VISIBLE_TABS);
  // The selected reaction may be taken back while the sheet is open.
  const index = Math.max(
    0,
    reactions.findIndex(reaction => reaction.community_reaction_id === reactionId),
  );
  const selected = reactions[index];

  const offset = Math.max(0, (index + 0.5 - MAX_VISIBLE_TABS / 2) * tabWidth);
  const centreTab = () => tabs.current?.scrollToOffset({ offset, animated: false });
  useEffect(centreTab, [offset]);

  if (!selected) return null;
  return (
    <>
      <View role="tablist" style={styles.tabs}>
        <List
          horizontal
          listRef={tabs}
          data={reactions}
          extraData={index}
          keyExtractor={reaction => String(reaction.community_reaction_id)}
          onContentSizeChange={centreTab}
          renderItem={({ item }) => (
            <ReactionTab
              reaction={item}
              width={tabWidth}
              isSelected={item === selected}
              onPress={() => onSelect(item.community_reaction_id)}
            />
          )}
        />
      </View>
      <Separator color={colors.separator} height={1} />
      <List
        key={selected.community_reaction_id}
        useGestureHandler
        data={selected.reactionsUsers}
        keyExtractor={({ id }) => String(id)}
        renderItem={renderUser}
      />
    </>
  );
}

/** Lists who reacted to a message. A long press on a reaction of this talk opens it. */
export const ReactionsUsersSheet = memo(function ReactionsUsersSheet({ talkId }: { talkId: number }) {
  const sheet = useRef<BottomSheetHandle>(null);
  const [selection, setSelection] = useState<Selection>();

  useEffect(() => {
    const subscription = EventBus.subscribe(EventBus.EVENTS.OPEN_USERS_REACTIONS_LIST, event => {
      if (toId(event.talkId) !== talkId) return;
      setSelection({ messageId: toId(event.messageId), reactionId: toId(event.reactionId) });
      Keyboard.dismiss();
      sheet.current?.show();
      Analytics.logEvent('DisplayReactionsList');
    });
    return () => EventBus.remove(subscription);
  }, [talkId]);

  return (
    <BottomSheetBox
      ref={sheet}
      accessibilityLabel={i18n.t('more_details')}
      scrollable
      customPanelHeight={PANEL_HEIGHT}
      paddingHorizontal={0}
      useSafeArea={false}
      renderCustomContent={() =>
        selection && (
          <ReactionsUsers
            {...selection}
            onSelect={reactionId => setSelection({ ...selection, reactionId })}
          />
        )
      }
    />
  );
});

const styles = StyleSheet.create({
  tabs: { height: TAB_HEIGHT },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: metrics.GRIDx1,
    height: TAB_HEIGHT,
    borderBottomWidth: 3,
    borderBottomColor: colors.transparent,
  },
  user: { height: 70, paddingVertical: 0 },
});
