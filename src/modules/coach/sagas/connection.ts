import type { Task } from 'redux-saga';

import { forEachEvent, openChannel } from '#/core/store/channels';
import { call, join, put, type Saga, select, spawn } from '#/core/store/effects';
import { createDirectLine } from '#/platform/directLine';
import type { Activity, DirectLineClient, DirectLineEvent } from '#/platform/directLine/types';

import { incrementUnreadMessagesCount, storeConversationCredentials, storeMessage } from '../actions';
import { normalizeBotToChatMessage } from '../formatters';
import { botMessagesSelector, learnerIdentitySelector } from '../selectors';
import { checkToken, getDirectLineUrl } from '../service';
import { logBotFailure, postWith, selectSender } from './activities';
import { type Conversation, resumeConversation, startConversation } from './conversation';

type Connection = {
  client: DirectLineClient;
  listener?: Task;
  /** The service has accepted this token. One that refuses a fresh token would refuse the next one too. */
  hasWorked: boolean;
};

let connection: Connection | undefined;
let setUpTask: Task | undefined;

function stopListening() {
  const client = connection?.client;
  connection?.listener?.cancel();
  connection = undefined;
  return client;
}

/** Cancels a running set-up and stops listening. The caller must end the client that it gets. */
export function releaseClient() {
  setUpTask?.cancel();
  return stopListening();
}

function* receive(activity: Activity): Saga {
  if (activity.type !== 'message') return;
  const message = normalizeBotToChatMessage(activity);
  if ((yield* select(botMessagesSelector)).some(({ _id }) => _id === message._id)) return;
  const learner = yield* select(learnerIdentitySelector);
  if (message.userId !== learner?.id) yield* put(incrementUnreadMessagesCount());
  yield* put(storeMessage(message));
}

function* storeCredentials(client: DirectLineClient): Saga {
  const { token, conversationId } = client.credentials();
  yield* put(storeConversationCredentials(token, conversationId));
}

function* announce(current: Connection): Saga {
  const isAccepted = yield* postWith(current.client, { type: 'event', name: 'webchat/connected' });
  if (isAccepted) current.hasWorked = true;
}

function* recoverFromExpiry(current: Connection): Saga {
  const { conversationId, token } = current.client.credentials();
  const validToken = current.hasWorked ? yield* call(checkToken, conversationId, token) : undefined;
  if (validToken) {
    current.hasWorked = false;
    current.client.reconnect(validToken);
  } else {
    // Detached, because it cancels the listener that runs this.
    yield* spawn(function* () {
      stopListening()?.end();
      if (current.hasWorked) yield* subscribe({ mayResume: false });
    });
  }
}

function* handleEvent(current: Connection, event: DirectLineEvent): Saga {
  switch (event.type) {
    case 'activity':
      return yield* receive(event.activity);
    case 'online':
      // Not awaited, so that a slow request doesn't hold up incoming messages.
      yield* spawn(announce, current);
      return yield* storeCredentials(current.client);
    case 'token-refreshed':
      return yield* storeCredentials(current.client);
    case 'expired-token':
      return yield* recoverFromExpiry(current);
  }
}

function* connect(conversation: Conversation, isResumed: boolean): Saga {
  let onEvent = (_event: DirectLineEvent) => {};
  const channel = openChannel<DirectLineEvent>(emit => {
    onEvent = emit;
    return () => {};
  });
  stopListening()?.end();
  const client = createDirectLine({ ...conversation, baseUrl: getDirectLineUrl(), onEvent });
  const current: Connection = { client, hasWorked: isResumed };
  connection = current;
  current.listener = yield* spawn(() => forEachEvent(channel, event => handleEvent(current, event)));
}

function* setUp(mayResume: boolean): Saga {
  try {
    const sender = yield* selectSender();
    if (!sender) return;
    const resumed = mayResume ? yield* resumeConversation() : undefined;
    const conversation = resumed ?? (yield* startConversation(sender.from));
    if (conversation) yield* connect(conversation, resumed !== undefined);
  } catch (error) {
    logBotFailure('Unable to reconnect to the bot', error);
  }
}

/** Waits for the running set-up, or for a new one. Cancelling the set-up also cancels its waiters. */
export function* subscribe({ mayResume = true } = {}): Saga {
  if (!setUpTask?.isRunning()) setUpTask = yield* spawn(setUp, mayResume);
  yield* join(setUpTask);
}

/** The current client, after subscribing if there is none. */
export function* getClient(): Saga<DirectLineClient | undefined> {
  if (!connection || setUpTask?.isRunning()) yield* subscribe();
  return connection?.client;
}
