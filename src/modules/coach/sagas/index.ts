import { i18n } from '#/core/i18n/i18n';
import { EventBus } from '#/core/services/EventBus';
import { ToastService } from '#/core/services/ToastService';
import { clearStore } from '#/core/session/authActions';
import { rememberSession } from '#/core/session/AuthSession';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select, take, takeEvery, type WatcherList } from '#/core/store/effects';
import { storeFlag, withFlag } from '#/core/store/flags';

import { endOfBotConversationAction, sendMessage, subscribeToNewMessages, triggerGreeting } from '../actions';
import { GREETING_FLAGS } from '../constants';
import { type ActivityContent, postWith } from './activities';
import { getClient, releaseClient, subscribe } from './connection';

function* post(content: ActivityContent): Saga<boolean> {
  if (!(yield* select(isConnectedSelector))) return false;
  const client = yield* getClient();
  if (client) return yield* postWith(client, content);
  console.warn('Error to trigger greeting');
  return false;
}

let messagesInFlight = 0;

function* postMessage(text: string): Saga<boolean> {
  messagesInFlight += 1;
  try {
    return yield* post({ type: 'message', text });
  } finally {
    messagesInFlight -= 1;
  }
}

function* requestGreeting(): Saga {
  const isAccepted = yield* post({ type: 'event', name: 'webchat/greeting_triggered' });
  yield* put(storeFlag(GREETING_FLAGS.error, !isAccepted));
}

function* triggerGreetingSaga(): Saga {
  // A message that starts a new conversation empties the chat; the greeting would follow its answer.
  if (messagesInFlight === 0) yield* withFlag(GREETING_FLAGS.loading, requestGreeting());
}

function* sendMessageSaga({ payload: { message } }: ReturnType<typeof sendMessage>): Saga {
  if (!message) console.warn('No Message Received');
  const isSameSession = rememberSession();
  if ((yield* postMessage(message)) || !isSameSession()) return;
  const isConnected = yield* select(isConnectedSelector);
  ToastService.showError(i18n.t(isConnected ? 'something_went_wrong' : 'no_connection'));
  EventBus.emit(EventBus.EVENTS.COACH_MESSAGE_NOT_SENT, message);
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
