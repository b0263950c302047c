import { memo, type Ref, useCallback, useId, useState } from 'react';
import {
  type FlatList,
  type GestureResponderEvent,
  Keyboard,
  type ListRenderItem,
  Pressable,
  StyleSheet,
} from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { PaginatedList } from '#/kit/lists/PaginatedList';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { loadOlderMessages, refreshTalk } from '../../actions';
import { NB_MESSAGES_PER_FETCH } from '../../constants';
import { type CommunityMessageView, messagesGenerator } from '../../selectors/views';
import { columnStyle } from '../layout';
import { MessageCard } from '../message/MessageCard';
import { SelectMessageContext } from '../message/MessageTouchable';
import type { PlayingVideo } from '../message/MessageVideoAttachment';
import { useIsTalkLoading, useTalkFlag } from './useTalkFlags';

/** A new message scrolls into view only for a reader who is near the bottom. */
const KEEP_POSITION = { minIndexForVisible: 0, autoscrollToTopThreshold: 80 };

interface MessageListProps {
  talkId: number;
  listRef: Ref<FlatList<CommunityMessageView>>;
  onSelect: (messageId: number) => void;
}

type MessageRowProps = Omit<MessageListProps, 'listRef'> & {
  view: CommunityMessageView;
  playingVideo: PlayingVideo;
};

/** Presses by a hardware keyboard or by TalkBack have no position. */
const isTouch = (event: GestureResponderEvent) => !('key' in event) && event.nativeEvent.pageX !== undefined;

const MessageRow = memo(function MessageRow({ onSelect, ...card }: MessageRowProps) {
  const { messageId } = card.view;
  const select = useCallback(() => onSelect(messageId), [onSelect, messageId]);
  const id = useId();
  return (
    <Pressable
      // Screen readers must still reach the links and buttons inside.
      accessible={false}
      role="article"
      tabIndex={0}
      // Browsers, unlike devices, don't name it by its text.
      {...(device.system === 'web' && { id, 'aria-labelledby': id })}
      onLongPress={select}
      // The row takes the touch that would otherwise close the keyboard. Other presses can't be long.
      onPress={event => (isTouch(event) ? Keyboard.dismiss() : select())}
      style={styles.row}
    >
      <SelectMessageContext value={select}>
        <MessageCard {...card} />
      </SelectMessageContext>
    </Pressable>
  );
});

function createPlayingVideo(): PlayingVideo {
  const ref: PlayingVideo['videoCurrentlyPlayingIdRef'] = { current: null };
  return { videoCurrentlyPlayingIdRef: ref, changeIdOfCurrentVideo: id => (ref.current = id ?? null) };
}

const keyOf = ({ messageId }: CommunityMessageView) => String(messageId);

export const MessageList = memo(function MessageList({ talkId, listRef, onSelect }: MessageListProps) {
  const dispatch = useAppDispatch();
  const [messagesSelector] = useState(messagesGenerator);
  const [playingVideo] = useState(createPlayingVideo);
  const messages = useAppSelector(state => messagesSelector(state, { talkId }));
  const isLoading = useIsTalkLoading(talkId);
  const isRefreshing = useTalkFlag('REFRESH_LOADING', talkId);

  const renderItem = useCallback<ListRenderItem<CommunityMessageView>>(
    ({ item }) => <MessageRow view={item} talkId={talkId} playingVideo={playingVideo} onSelect={onSelect} />,
    [talkId, playingVideo, onSelect],
  );

  return (
    <PaginatedList
      inverted
      listRef={listRef}
      data={messages}
      keyExtractor={keyOf}
      renderItem={renderItem}
      maintainVisibleContentPosition={KEEP_POSITION}
      keyboardShouldPersistTaps="handled"
      paddingVertical={metrics.GRIDx1}
      numberPerPage={NB_MESSAGES_PER_FETCH}
      loadedAllText={i18n.t('no_older_messages')}
      isRefreshing={isRefreshing || isLoading}
      isLoadingMore={useTalkFlag('LOAD_MORE_LOADING', talkId)}
      isLoadingMoreError={useTalkFlag('LOAD_MORE_ERROR', talkId)}
      hasLoadedAll={useTalkFlag('LOAD_MORE_LOADED', talkId)}
      hasNextPage={useTalkFlag('LOAD_MORE_POSSIBLE', talkId)}
      onRefresh={() => dispatch(refreshTalk(talkId))}
      onLoadMore={() => dispatch(loadOlderMessages(talkId))}
    />
  );
});

const styles = StyleSheet.create({
  row: { ...columnStyle, paddingHorizontal: metrics.GRIDx2, paddingVertical: metrics.GRIDx1, cursor: 'auto' },
});
