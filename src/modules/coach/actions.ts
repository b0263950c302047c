import { createAction } from '@reduxjs/toolkit';

import type { BotMessage } from './types';

const withoutPayload = () => ({ payload: {} });

export const subscribeToNewMessages = createAction('bot/subscribe-new-messages', withoutPayload);
export const triggerGreeting = createAction('bot/trigger-greeting', withoutPayload);
export const endOfBotConversationAction = createAction('bot/end-of-conversation', withoutPayload);
export const sendMessage = createAction('bot/send-message', (message: string) => ({ payload: { message } }));

export const storeMessage = createAction('bot/store-message', (message: BotMessage) => ({
  payload: { message },
}));
export const resetBotMessages = createAction('bot/reset-messages', withoutPayload);
export const storeConversationCredentials = createAction(
  'bot/store-conversation-credentials',
  (token: string, conversationId: string) => ({ payload: { token, conversationId } }),
);

export const incrementUnreadMessagesCount = createAction(
  'bot/increment-unread-message-count',
  withoutPayload,
);
export const clearUnreadAndUnseenMessage = createAction(
  'bot/clear-unread-unseen-message-count',
  withoutPayload,
);
export const unseenMessages = createAction('bot/unseen-messages', (unseenMessage: number) => ({
  payload: { unseenMessage },
}));
