import { api } from '#/core/api/api';
import { isVerdict } from '#/core/api/ApiClient';
import { untilActive, untilNextTry } from '#/core/store/backoff';
import { isConnectedSelector } from '#/core/store/connection';
import { delay, put, type Saga, select, take } from '#/core/store/effects';
import { fetchOrUseStored, withErrorFlag, withFailureToast, withFailureWarning } from '#/core/store/failures';
import { createFlagSelector, storeFlag, withFlag } from '#/core/store/flags';
import { rememberRequest, requestWithChanges } from '#/core/store/lateResponses';
import { appState } from '#/platform/appState';

import * as actions from '../actions';
import { FLAGS, NB_MESSAGES_PER_FETCH, getMessageFlagKey, getTalkFlagKey } from '../constants';
import { formatMembersList, formatMessage, formatMessages, formatSingleMessage } from '../formatters';
import { isTalkActive } from '../realtime/activeTalks';
import type * as Server from '../responses';
import { isRedirectingSelector } from '../selectors/menu';
import {
  membersListLastFetchDateSelector,
  messagesSelector,
  talkLastFetchDateSelector,
  talkLastMessageIdSelector,
  talkSelector,
  unreadMessagesCountSelector,
} from '../selectors/records';
import type { ById, CommunityMessage } from '../types';
import { isStartingSelector, updateMenu } from './menu';

type TalkAction = { payload: { talkId: number } };

const requestPage = (talkId: number, oldestMessageId?: number) =>
  api.get<Server.TalkPageResponse>('/communities/getTalkMessages', {
    talkId,
    limit: NB_MESSAGES_PER_FETCH,
    getTrainingMessage: 1,
    currentOldestMessageId: oldestMessageId,
  });

/** The message as its talk lists it. Undefined if it is gone or cannot be read. Stores nothing. */
export function* fetchListedMessage(talkId: number, messageId: number): Saga<CommunityMessage | undefined> {
  try {
    return formatMessages(yield* requestPage(talkId, messageId + 1)).items[messageId];
  } catch (error) {
    console.warn('Failed to read a message back', error);
    return undefined;
  }
}

/** Changes that can be repeated after a page is stored, whether or not it contained them. */
const REPEATABLE_CHANGES = [
  actions.storeInsertedMessage,
  actions.deleteMessage,
  actions.editMessage,
  actions.editMessagePermissions,
  actions.removeFileFromAttachment,
];

type Reaction = ReturnType<typeof actions.updateReactions>;

/** The learner's reactions that the server has not confirmed yet. */
export const pendingReactions = new Set<Reaction>();

/** Reactions cannot be repeated, because that would count them twice, so the stored ones are kept instead. */
function* keepStoredReactions(items: ById<CommunityMessage>, reactions: Reaction[]): Saga {
  const stored = yield* select(messagesSelector);
  for (const { payload } of reactions) {
    if (stored.items[payload.messageId]?.usersReactions) delete items[payload.messageId]?.usersReactions;
  }
}

type PageOptions = {
  /** Fetches the page before this message instead of the newest one. */
  oldestMessageId?: number;
  /** Keeps the stored messages that the newest page continues. */
  keepsOlderMessages?: boolean;
};

/** The stored messages before the page, unless messages are missing in between. */
const listBefore = (stored: number[], page: number[]) =>
  stored.slice(0, Math.max(0, stored.indexOf(page[0] ?? NaN)));

/** Fetches and stores one page. Returns its number of messages. */
function* fetchTalkMessages(
  talkId: number,
  { oldestMessageId, keepsOlderMessages }: PageOptions = {},
): Saga<number> {
  const mayReplace = rememberRequest();
  const reactions = [...pendingReactions];
  const { response, changes } = yield* requestWithChanges(
    [...REPEATABLE_CHANGES, actions.updateReactions],
    requestPage(talkId, oldestMessageId),
  );
  const page = formatMessages(response);
  // The reducer refuses an older page that no longer fits.
  if (!oldestMessageId && !mayReplace(`talk ${talkId}`)) return page.list.length;

  yield* keepStoredReactions(page.items, [...reactions, ...changes.filter(actions.updateReactions.match)]);
  const stored = (keepsOlderMessages && (yield* select(talkSelector, talkId))?.messages) || [];
  yield* put(
    actions.storeMessages(
      page.allReactions,
      page.canReactMessageOnSelectedTalk,
      talkId,
      [...listBefore(stored, page.list), ...page.list],
      page.items,
      page.canPostMessage,
      page.canDeleteTalk,
      oldestMessageId,
    ),
  );
  for (const change of changes) if (!actions.updateReactions.match(change)) yield* put(change);
  return page.list.length;
}

/** Replaces the talk's messages with its newest page and resets the paging flags. */
export function* fetchNewestPage(talkId: number, options?: Pick<PageOptions, 'keepsOlderMessages'>): Saga {
  const count = yield* fetchTalkMessages(talkId, options);
  // Stored, because a deletion would make a full page look like the last one.
  yield* put(storeFlag(getTalkFlagKey('LOAD_MORE_POSSIBLE', talkId), count >= NB_MESSAGES_PER_FETCH));
  for (const flag of ['FETCH_ERROR', 'LOAD_MORE_ERROR', 'LOAD_MORE_LOADED'] as const) {
    yield* put(storeFlag(getTalkFlagKey(flag, talkId), false));
  }
}

/** Returns false if the request failed. */
export function* loadTalk(talkId: number): Saga<boolean> {
  const errorFlag = getTalkFlagKey('FETCH_ERROR', talkId);
  const isStored = (yield* select(talkLastFetchDateSelector, talkId)) !== null;
  if (!(yield* select(isConnectedSelector))) {
    yield* put(storeFlag(errorFlag, !isStored));
    return true;
  }
  // With nothing stored the screen shows an error view, which needs no toast. And the community may have started with
  // a talk that the learner has been removed from, and is about to leave.
  const needsToast = isStored && !(yield* select(isStartingSelector));
  const report = needsToast ? withFailureToast : withFailureWarning;
  const isLoaded = yield* report('Failed to fetch a talk', fetchNewestPage(talkId));
  if (!isLoaded) yield* put(storeFlag(errorFlag, true));
  return isLoaded;
}

const SETTLING_PAUSE = 1000;

/**
 * Waits until a tapped notification has opened its screen: until then, the talk that the learner is leaving counts as
 * active. The screen opens once the app is in the foreground, and a direct message only after the menu's requests.
 */
function* untilSettled(): Saga {
  yield* untilActive();
  while (yield* select(isRedirectingSelector)) {
    yield* take(FLAGS.COMMUNITY_REDIRECT_LOADING);
    yield* delay(SETTLING_PAUSE);
    yield* untilActive();
  }
}

/**
 * Fetching a page marks its messages as read, so this waits until the learner is sure to see them. Keeps trying while
 * the talk is shown, unless the server refuses: the first request after unlocking the phone may fail.
 */
export function* catchUpTalkSaga({ payload: { talkId } }: TalkAction): Saga {
  for (let failures = 1; ; failures += 1) {
    yield* untilSettled();
    if (!isTalkActive(talkId)) return;
    try {
      yield* fetchNewestPage(talkId, { keepsOlderMessages: true });
      return yield* updateMenu();
    } catch (error) {
      console.warn('Failed to fetch missed messages', error);
      if (isVerdict(error)) return;
      yield* untilNextTry(failures);
    }
  }
}

export const refreshTalkSaga = ({ payload: { talkId } }: TalkAction) =>
  withFlag(
    getTalkFlagKey('REFRESH_LOADING', talkId),
    withFailureToast('Failed to refresh a talk', fetchNewestPage(talkId)),
  );

function* fetchOlderPage(talkId: number): Saga {
  const oldestId = yield* select(talkLastMessageIdSelector, talkId);
  const count = yield* fetchTalkMessages(talkId, { oldestMessageId: oldestId });
  // After a refresh in between, the empty page says nothing about the list that is shown.
  if (count === 0 && oldestId === (yield* select(talkLastMessageIdSelector, talkId))) {
    yield* put(storeFlag(getTalkFlagKey('LOAD_MORE_LOADED', talkId), true));
  }
}

export function* loadOlderMessagesSaga({ payload: { talkId } }: TalkAction): Saga {
  const loadingFlag = getTalkFlagKey('LOAD_MORE_LOADING', talkId);
  if (yield* select(createFlagSelector(loadingFlag))) return;
  yield* withFlag(
    loadingFlag,
    withErrorFlag(getTalkFlagKey('LOAD_MORE_ERROR', talkId), fetchOlderPage(talkId)),
  );
}

function* markRead(talkId: number, messageId: number): Saga {
  yield* api.post('/communities/setLastReadMessage', { talkId, messageId });
  // The company socket has counted the message as unread, although it is on screen.
  const counts = yield* select(unreadMessagesCountSelector);
  if (counts[talkId]) yield* put(actions.incrementUnreadMessagesCountsCount({ ...counts, [talkId]: 0 }));
}

function* fetchPermissions(talkId: number, messageId: number, creatorId: number): Saga {
  const response = yield* api.get<Server.MessagePermissionsResponse | null>(
    '/communities/getUserPermissionsOnMessage',
    { talkId, creatorId, setLastReadMessage: 1 },
  );
  if (!response) return;
  const { canDeleteMessage, canEditMessage, canAnswerMessage } = response;
  yield* put(
    actions.editMessagePermissions(
      messageId,
      Boolean(canDeleteMessage),
      Boolean(canEditMessage),
      Boolean(canAnswerMessage),
    ),
  );
}

export function* handleNewSocketMessageSaga({
  payload: { talkId, messageId, data },
}: ReturnType<typeof actions.handleNewSocketMessage>): Saga {
  const message = formatMessage({ ...data, answeredMessageId: data.answeredMessage?.id });
  yield* put(actions.storeInsertedMessage(talkId, messageId, message));
  if (!isTalkActive(talkId)) return;
  // The reducer refuses a message that a later one has overtaken.
  const isListed = (yield* select(talkSelector, talkId))?.messages?.includes(messageId);
  // Both requests below mark the message as read. With an older id, they could turn later messages unread again.
  if (!isListed || appState.current() !== 'active') {
    yield* put(actions.catchUpTalk(talkId));
    return;
  }
  yield* withFailureWarning('Failed to mark a message as read', markRead(talkId, messageId));
  if (!message.iduser) return;
  yield* withFailureWarning(
    'Failed to fetch the rights on a message',
    fetchPermissions(talkId, messageId, message.iduser),
  );
}

function* fetchMembers(talkId: number): Saga {
  const response = yield* api.get<Server.MembersResponse>('/communities/getTalkMembersList', { talkId });
  const { list, items } = formatMembersList(response);
  yield* put(actions.storeMembersList(talkId, list, items));
}

export function* fetchMembersListSaga({ payload: { talkId } }: TalkAction): Saga {
  const isStored = (yield* select(membersListLastFetchDateSelector, talkId)) !== null;
  yield* withFlag(
    getTalkFlagKey('MEMBERS_LOADING', talkId),
    fetchOrUseStored(getTalkFlagKey('MEMBERS_ERROR', talkId), isStored, fetchMembers(talkId)),
  );
}

function* fetchMessage(messageId: number): Saga {
  const response = yield* api.get<Server.SingleMessageResponse>('/communities/getMessage', { messageId });
  yield* put(actions.storeMessage(messageId, formatSingleMessage(response)));
}

export const fetchMessageSaga = ({ payload: { messageId } }: ReturnType<typeof actions.fetchMessage>) =>
  withFlag(
    getMessageFlagKey('FETCH_LOADING', messageId),
    withErrorFlag(getMessageFlagKey('FETCH_ERROR', messageId), fetchMessage(messageId)),
  );
