import { createAction } from '@reduxjs/toolkit';

import { noPayload } from '#/core/store/noPayload';

import type { BotMessage } from './types';

export const subscribeToNewMessages = createAction('bot/subscribe-new-messages', noPayload);
export const triggerGreeting = createAction('bot/trigger-greeting', noPayload);
export const endOfBotConversationAction = createAction('bot/end-of-conversation', noPayload);
/** A typed text is given back to the composer if the post fails. */
export const sendMessage = createAction('bot/send-message', (message: string, isTyped = false) => ({
  payload: { message, isTyped },
}));

export const storeMessage = createAction('bot/store-message', (message: BotMessage) => ({
  payload: { message },
}));
export const resetBotMessages = createAction('bot/reset-messages', noPayload);
export const storeConversationCredentials = createAction(
  'bot/store-conversation-credentials',
  (token: string, conversationId: string) => ({ payload: { token, conversationId } }),
);

export const incrementUnreadMessagesCount = createAction('bot/increment-unread-message-count', noPayload);
export const clearUnreadAndUnseenMessage = createAction('bot/clear-unread-unseen-message-count', noPayload);
export const unseenMessages = createAction('bot/unseen-messages', (unseenMessage: number) => ({
  payload: { unseenMessage },
}));
