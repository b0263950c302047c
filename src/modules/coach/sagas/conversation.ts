import { call, put, type Saga, select } from '#/core/store/effects';
import type { Activity, ActivitySet, Credentials } from '#/platform/directLine/types';

import { resetBotMessages, storeConversationCredentials, storeMessage, unseenMessages } from '../actions';
import { normalizeBotToChatMessage } from '../formatters';
import { isBarePrompt } from '../reducer';
import {
  botMessagesSelector,
  conversationCredentialsSelector,
  unReadMessageSelector,
  unseenMessageSelector,
} from '../selectors';
import { checkToken, createNewDirectlineConversation, getMessagesFromBotServer } from '../service';

export type Conversation = Credentials & Pick<ActivitySet, 'watermark'>;

/** The stored history is replaced only once the new conversation exists. */
export function* startConversation(user: Activity['from']): Saga<Conversation | undefined> {
  const { token, conversationId } = (yield* call(createNewDirectlineConversation, { user })) ?? {};
  if (!token || !conversationId) {
    console.warn('Error to create new conversation');
    return undefined;
  }
  yield* put(resetBotMessages());
  yield* put(unseenMessages(0));
  yield* put(storeConversationCredentials(token, conversationId));
  return { token, conversationId };
}

/** Resumes the stored conversation if it holds anything that the learner has not read. */
export function* resumeConversation(): Saga<Conversation | undefined> {
  const { conversationId, token: storedToken } = yield* select(conversationCredentialsSelector);
  if (!conversationId || !storedToken) return undefined;
  const token = yield* call(checkToken, conversationId, storedToken);
  const { activities, watermark } = (yield* call(getMessagesFromBotServer, conversationId)) ?? {};
  if (!token || !Array.isArray(activities)) return undefined;

  const messages = activities
    .filter(({ type }) => type === 'message')
    .map(normalizeBotToChatMessage)
    .filter((message, index, all) => !isBarePrompt(message) || index === all.length - 1);
  const missed = Math.max(0, messages.length - (yield* select(botMessagesSelector)).length);
  const unseen = missed + (yield* select(unReadMessageSelector)) + (yield* select(unseenMessageSelector));
  if (unseen === 0) return undefined;

  yield* put(unseenMessages(unseen));
  yield* put(resetBotMessages());
  for (const message of messages) yield* put(storeMessage(message));
  return { token, conversationId, watermark };
}
