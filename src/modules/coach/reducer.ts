import { createReducer } from '@reduxjs/toolkit';

import {
  clearUnreadAndUnseenMessage,
  incrementUnreadMessagesCount,
  resetBotMessages,
  storeConversationCredentials,
  storeMessage,
  unseenMessages,
} from './actions';
import type { BotMessage } from './types';

type BotState = {
  /** Newest first. */
  messages: BotMessage[];
  token: string | null;
  conversationId: string | null;
  /** The coach's messages received since the chat was last open. */
  unreadMessage: number;
  /** Messages that were waiting in the conversation when it was resumed. */
  unseenMessage: number;
};

const INITIAL_STATE: BotState = {
  messages: [],
  token: null,
  conversationId: null,
  unreadMessage: 0,
  unseenMessage: 0,
};

/** Quick replies without any content are kept only while they are the newest message. */
export const isBarePrompt = ({ quickReplies, text, attachment }: BotMessage) =>
  Boolean(quickReplies && !text && !attachment);

export const botReducer = createReducer(INITIAL_STATE, builder => {
  builder
    .addCase(storeMessage, (state, { payload: { message } }) => {
      state.messages = [message, ...state.messages.filter(stored => !isBarePrompt(stored))];
    })
    .addCase(storeConversationCredentials, (state, { payload }) => ({ ...state, ...payload }))
    .addCase(incrementUnreadMessagesCount, state => ({ ...state, unreadMessage: state.unreadMessage + 1 }))
    .addCase(resetBotMessages, state => ({ ...state, messages: [], unreadMessage: 0 }))
    .addCase(clearUnreadAndUnseenMessage, state => ({ ...state, unreadMessage: 0, unseenMessage: 0 }))
    .addCase(unseenMessages, (state, { payload }) => ({ ...state, ...payload }));
});
