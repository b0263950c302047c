import { api } from '#/core/api/api';
import type { Id } from '#/core/api/values';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select } from '#/core/store/effects';
import { withFailureToast } from '#/core/store/failures';
import { type FlagName, withFlag } from '#/core/store/flags';
import type { RootState } from '#/core/store/state';
import { appState } from '#/platform/appState';

import { catchUpTalk, type createTalk, type messageUser, type startConversation } from '../actions';
import { DIRECT_CONVERSATION_ENTITY_ID, FLAGS, getCreateTalkFlagKey, getMessageFlagKey } from '../constants';
import { onTalkPress } from '../navActions';
import { currentTalkIdSelector } from '../selectors/menu';
import {
  directMessagesBoardIdSelector,
  directTalkIdsSelector,
  memberTalkSelector,
  messageSelector,
  talkSelector,
  talksSelector,
} from '../selectors/records';
import { getTheLastTalkIdCreated, toId } from '../utils';
import { fetchMenu, isTalkOnTop, navigateToTalk, refreshMenuSaga } from './menu';

const talkIdWithUserSelector = (state: RootState, userId: number) =>
  directTalkIdsSelector(state).find(id => toId(talkSelector(state, id)?.userId) === userId);

/** The server requires one of the learner's talks as a reference for the new one. */
const referenceTalkIdSelector = (state: RootState) =>
  getTheLastTalkIdCreated(directTalkIdsSelector(state), talksSelector(state).items) ??
  currentTalkIdSelector(state);

/** Returns the id of the new talk, or NaN if the response names none. */
function* requestTalk(userId: number, referenceTalkId: number | null): Saga<number> {
  const response = yield* api.post<{ talkId?: Id } | null>('/communities/createDirectMessageTalk', {
    talkId: referenceTalkId,
    userIdsImploded: `${yield* select(userIdSelector)},${userId}`,
  });
  return toId(response?.talkId);
}

function* pressDirectTalk(talkId: number): Saga {
  const boardId = yield* select(directMessagesBoardIdSelector);
  yield* put(onTalkPress(talkId, boardId, DIRECT_CONVERSATION_ENTITY_ID, true));
}

function* createAndOpenTalk(userId: number): Saga {
  const isStillOnTop = rememberRoute();
  const talkId = yield* requestTalk(userId, yield* select(referenceTalkIdSelector));
  if (!talkId) throw new Error('The server did not create the talk');
  // Refreshed here rather than by the press, so that the row stays busy and the learner can still leave.
  yield* refreshMenuSaga();
  if (isStillOnTop()) yield* pressDirectTalk(talkId);
}

/** Opens the talk with the user, creating it under `busyFlag` if there is none. Returns whether it succeeded. */
function* openTalkWith(userId: number, busyFlag: FlagName): Saga<boolean> {
  const talkId = yield* select(talkIdWithUserSelector, userId);
  if (talkId) {
    yield* pressDirectTalk(talkId);
    return true;
  }
  if (!(yield* select(isConnectedSelector))) return false;
  return yield* withFlag(busyFlag, withFailureToast('Failed to create a talk', createAndOpenTalk(userId)));
}

export const createTalkSaga = ({ payload: { userId } }: ReturnType<typeof createTalk>) =>
  openTalkWith(userId, getCreateTalkFlagKey(userId));

export function* messageUserSaga({
  payload: { messageId, onSuccess },
}: ReturnType<typeof messageUser>): Saga {
  const { iduser } = yield* select(messageSelector, messageId);
  if (iduser && (yield* openTalkWith(iduser, getMessageFlagKey('DELETE_LOADING', messageId)))) onSuccess?.();
}

type ConversationAction = ReturnType<typeof startConversation>;

function* openConversation({ userId, talkId }: ConversationAction['payload']): Saga {
  const isStillOnTop = rememberRoute();

  function* navigateToMemberTalk(): Saga<boolean> {
    const target = yield* select(memberTalkSelector, userId);
    if (target && isStillOnTop()) yield* navigateToTalk(target.talkId, target.boardId, target.entityId);
    return Boolean(target);
  }

  if (yield* navigateToMemberTalk()) return;
  yield* fetchMenu();
  if (yield* navigateToMemberTalk()) return;
  const createdId = yield* requestTalk(userId, talkId);
  yield* fetchMenu();
  if (yield* navigateToMemberTalk()) return;

  // The conversation exists, but is older than those that the menu keeps.
  if (!createdId) throw new Error('The server did not create the talk');
  const boardId = yield* select(directMessagesBoardIdSelector);
  if (isStillOnTop()) yield* navigateToTalk(createdId, boardId, DIRECT_CONVERSATION_ENTITY_ID);
}

export const startConversationSaga = ({ payload }: ConversationAction) =>
  withFlag(
    FLAGS.COMMUNITY_DM_LOADING,
    withFailureToast('Failed to start a conversation', openConversation(payload)),
  );

/** Call it when a push message announces a direct message. Returns whether the learner is reading that talk. */
export function* receiveDirectMessage(id: Id): Saga<boolean> {
  const talkId = toId(id);
  // The talk's own channel may be blocked. This fetches only an open talk.
  yield* put(catchUpTalk(talkId));
  const isCovered = appState.current() !== 'active' || NavigationService.isDrawerOpen();
  return !isCovered && (yield* isTalkOnTop(talkId));
}
