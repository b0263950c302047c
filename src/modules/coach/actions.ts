import { createAction } from '@reduxjs/toolkit';

export const subscribeToNewMessages = createAction('bot/subscribe-new-messages', () => ({ payload: {} }));
export const endOfBotConversationAction = createAction('bot/end-of-conversation', () => ({ payload: {} }));
