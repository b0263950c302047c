import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import { type FlatList, StyleSheet, View } from 'react-native';

import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector } from '#/core/store/hooks';
import { IosKeyboardAvoidingView } from '#/kit/forms/IosKeyboardAvoidingView';
import { List } from '#/kit/lists/List';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';

import { clearUnreadAndUnseenMessage, sendMessage, triggerGreeting } from '../actions';
import { ChatComposer } from '../components/ChatComposer';
import { EmptyChat } from '../components/EmptyChat';
import { MessageRow } from '../components/MessageRow';
import {
  COACH,
  learnerIdentitySelector,
  messagesSelector,
  unReadMessageSelector,
  unseenMessageSelector,
} from '../selectors';
import type { ChatMessage } from '../types';

const CLEAR_COUNTERS_DELAY = 500;

/** Asks as soon as the coach can be reached, and again when a new conversation empties the open chat. */
function useGreeting(isEmpty: boolean) {
  const dispatch = useAppDispatch();
  const isConnected = useAppSelector(isConnectedSelector);
  const hasProfile = useAppSelector(learnerIdentitySelector) !== undefined;
  const needsGreeting = isEmpty && isConnected && hasProfile;
  useEffect(() => {
    if (needsGreeting) dispatch(triggerGreeting());
  }, [dispatch, needsGreeting]);
}

function useMarkAsRead() {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const unread = useAppSelector(unReadMessageSelector);
  const unseen = useAppSelector(unseenMessageSelector);
  useEffect(() => {
    if (!isFocused) return;
    const timer = setTimeout(() => dispatch(clearUnreadAndUnseenMessage()), CLEAR_COUNTERS_DELAY);
    return () => clearTimeout(timer);
  }, [dispatch, isFocused, unread, unseen]);
}

export function BotScreen() {
  const dispatch = useAppDispatch();
  const messages = useAppSelector(messagesSelector);
  const list = useRef<FlatList<ChatMessage>>(null);
  const screenOffset = metrics.getScreenOffset(useScreenOrientation());
  // The choices of an older message are no longer offered, nor any once the learner has written.
  const latest = messages.find(({ quickReplies, user }) => quickReplies?.values.length || user !== COACH);
  useGreeting(messages.length === 0);
  useMarkAsRead();

  const send = useCallback(
    (text: string, isTyped = false) => {
      dispatch(sendMessage(text, isTyped));
      list.current?.scrollToOffset({ offset: 0 });
    },
    [dispatch],
  );

  return (
    <IosKeyboardAvoidingView keyboardVerticalOffset={screenOffset} style={styles.screen}>
      {messages.length === 0 ? (
        <EmptyChat />
      ) : (
        <List
          inverted
          listRef={list}
          data={messages}
          keyExtractor={({ _id }) => _id}
          renderItem={({ item, index }) => (
            <View style={[styles.column, styles.message]}>
              <MessageRow
                message={item}
                olderUserId={messages[index + 1]?.userId}
                newerUserId={messages[index - 1]?.userId}
                offersReplies={item === latest}
                onQuickReply={send}
              />
            </View>
          )}
          paddingVertical={metrics.GRIDx2}
          keyboardShouldPersistTaps="handled"
          aria-live="polite"
        />
      )}
      <View style={styles.column}>
        <ChatComposer onSend={text => send(text, true)} />
      </View>
    </IosKeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  column: { alignSelf: 'center', width: '100%', maxWidth: 840 },
  message: { paddingHorizontal: metrics.GRIDx2 },
});
