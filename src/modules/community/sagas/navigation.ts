import type { Action } from '@reduxjs/toolkit';

import { redirectUserToDM } from '#/core/navigation/communityRedirect';
import { NavigationService } from '#/core/navigation/NavigationService';
import { isConnectedSelector } from '#/core/store/connection';
import {
  delay,
  put,
  type Saga,
  select,
  take,
  takeEvery,
  takeLatest,
  type WatcherList,
} from '#/core/store/effects';
import { withFlag } from '#/core/store/flags';

import { createTalk, fetchTalk, messageUser, refreshMenu, startConversation } from '../actions';
import { COMMUNITY_SCREENS, DIRECT_CONVERSATION_ENTITY_ID, FLAGS } from '../constants';
import * as actions from '../navActions';
import { isSearchModeSelector } from '../selectors/menu';
import { directMessagesBoardIdSelector, directTalkIdsSelector } from '../selectors/records';
import { toId } from '../utils';
import { isStartingSelector, isTalkOnTop, navigateToTalk, refreshMenuSaga } from './menu';

const REDIRECT_DELAY = 600;

function* onEntityPressSaga({ payload: { entityId } }: ReturnType<typeof actions.onEntityPress>): Saga {
  const isSearchMode = yield* select(isSearchModeSelector);
  yield* put(
    (isSearchMode ? actions.toggleSearchEntityVisibility : actions.toggleEntityVisibility)(entityId),
  );
}

function* onBoardPressSaga({ payload: { boardId } }: ReturnType<typeof actions.onBoardPress>): Saga {
  const isSearchMode = yield* select(isSearchModeSelector);
  yield* put(isSearchMode ? actions.toggleSearchBoard(boardId) : actions.toggleBoard(boardId, true));
}

function* onTalkPressSaga({ payload }: ReturnType<typeof actions.onTalkPress>): Saga {
  const { talkId, boardId, entityId, isGoBack } = payload;
  // The learner may have left the current talk for the user search, or been removed from it and added again.
  if (!isGoBack && (yield* isTalkOnTop(talkId))) NavigationService.closeDrawer();
  else yield* navigateToTalk(talkId, boardId, entityId, true);
}

function* untilCommunityStarted(): Saga {
  yield* delay(REDIRECT_DELAY);
  while (yield* select(isStartingSelector)) yield* take(FLAGS.COMMUNITY_LOADING);
}

/** Waits for the community's start, whose default talk would otherwise replace the conversation. */
function* redirectUserToDMSaga({ payload }: ReturnType<typeof redirectUserToDM>): Saga {
  const talkId = toId(payload.talkId);
  yield* untilCommunityStarted();
  if (yield* select(isConnectedSelector)) {
    // The title of a conversation that isn't listed yet comes with the menu.
    const isListed = (yield* select(directTalkIdsSelector)).includes(talkId);
    yield* isListed ? put(refreshMenu()) : refreshMenuSaga();
  }
  // The learner may have left meanwhile, perhaps for a quiz.
  if (!COMMUNITY_SCREENS.includes(NavigationService.getCurrentScreen() ?? '')) return;
  if (yield* isTalkOnTop(talkId)) {
    NavigationService.closeDrawer();
    // Opening it again would empty its text field.
    yield* put(fetchTalk(talkId));
    return;
  }
  const boardId = yield* select(directMessagesBoardIdSelector);
  // With a delay, a press could cancel this saga after the page has opened, but before its talk is the current one.
  yield* navigateToTalk(talkId, boardId, DIRECT_CONVERSATION_ENTITY_ID);
}

/** The actions by which the learner opens a talk. */
const TALK_OPENERS = [actions.onTalkPress, createTalk, messageUser, startConversation];

/** `takeLatest` cancels the previous run, so opening a talk by hand ends the redirection. */
function* startOrEndRedirection(action: Action): Saga {
  if (redirectUserToDM.match(action))
    yield* withFlag(FLAGS.COMMUNITY_REDIRECT_LOADING, redirectUserToDMSaga(action));
}

export const communityNavigationSaga: WatcherList = [
  takeEvery(actions.onEntityPress, onEntityPressSaga),
  takeEvery(actions.onBoardPress, onBoardPressSaga),
  takeEvery(actions.onTalkPress, onTalkPressSaga),
  takeLatest([redirectUserToDM, ...TALK_OPENERS], startOrEndRedirection),
];
