import { i18n } from '#/core/i18n/i18n';
import { ToastService } from '#/core/services/ToastService';
import { clearStore } from '#/core/session/authActions';
import { rememberSession } from '#/core/session/AuthSession';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select, take, takeEvery, type WatcherList } from '#/core/store/effects';
import { createFlagSelector, storeFlag, withFlag } from '#/core/store/flags';

import { endOfBotConversationAction, sendMessage, subscribeToNewMessages, triggerGreeting } from '../actions';
import { GREETING_FLAGS, MESSAGE_FLAGS } from '../constants';
import { type ActivityContent, postWith } from './activities';
import { getClient, releaseClient, subscribe } from './connection';

function* post(content: ActivityContent): Saga<boolean> {
  if (!(yield* select(isConnectedSelector))) return false;
  const client = yield* getClient();
  if (client) return yield* postWith(client, content);
  console.warn('Error to trigger greeting');
  return false;
}

const isPostingSelector = createFlagSelector(MESSAGE_FLAGS.loading);
const unsentTextSelector = createFlagSelector<string>(MESSAGE_FLAGS.unsentText, '');

function* requestGreeting(): Saga {
  const isAccepted = yield* post({ type: 'event', name: 'webchat/greeting_triggered' });
  yield* put(storeFlag(GREETING_FLAGS.error, !isAccepted));
}

function* triggerGreetingSaga(): Saga {
  // A message that starts a new conversation empties the chat; the greeting would follow its answer.
  if (!(yield* select(isPostingSelector))) yield* withFlag(GREETING_FLAGS.loading, requestGreeting());
}

function* sendMessageSaga({ payload: { message, isTyped } }: ReturnType<typeof sendMessage>): Saga {
  if (!message) console.warn('No Message Received');
  const isSameSession = rememberSession();
  const isSent = yield* withFlag(MESSAGE_FLAGS.loading, post({ type: 'message', text: message }));
  if (isSent || !isSameSession()) return;
  const isConnected = yield* select(isConnectedSelector);
  ToastService.showError(i18n.t(isConnected ? 'something_went_wrong' : 'no_connection'));
  // A failed quick reply can be sent again with its button.
  if (!isTyped) return;
  const unsentText = yield* select(unsentTextSelector);
  yield* put(storeFlag(MESSAGE_FLAGS.unsentText, unsentText ? `${unsentText} ${message}` : message));
}

/** The store is cleared right after this starts, so nothing here may wait before the post has read it. */
function* endConversationSaga(): Saga {
  const client = releaseClient();
  if (!client) return;
  try {
    yield* postWith(client, { type: 'endOfConversation' });
  } finally {
    client.end();
  }
}

/** The connection must not outlive the learner's session, however that ends. */
function* disconnectOnSignOut(): Saga {
  while (true) {
    try {
      yield* take(clearStore);
    } finally {
      releaseClient()?.end();
    }
  }
}

export const botSagas: WatcherList = [
  takeEvery(subscribeToNewMessages, () => subscribe()),
  takeEvery(sendMessage, sendMessageSaga),
  takeEvery(triggerGreeting, triggerGreetingSaga),
  takeEvery(endOfBotConversationAction, endConversationSaga),
  disconnectOnSignOut,
];
