import { redirectUserToDM } from '#/core/navigation/communityRedirect';
import { NavigationService } from '#/core/navigation/NavigationService';
import { clearStore } from '#/core/session/authActions';
import { delay, put, race, type Saga, select, take, takeEvery, type WatcherList } from '#/core/store/effects';
import { createFlagSelector } from '#/core/store/flags';

import { DIRECT_CONVERSATION_ENTITY_ID, FLAGS, USER_SEARCH_SCREEN } from '../constants';
import * as actions from '../navActions';
import { currentTalkIdSelector, isSearchModeSelector } from '../selectors/menu';
import { directMessagesBoardIdSelector } from '../selectors/records';
import { toId } from '../utils';
import { navigateToTalk, refreshMenuSaga } from './menu';

const REDIRECT_DELAY = 600;

const isStartingSelector = createFlagSelector(FLAGS.COMMUNITY_LOADING, true);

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
  const { talkId, boardId, entityId, isGoBack, shouldRefreshMenu } = payload;
  const currentTalkId = yield* select(currentTalkIdSelector);
  if (shouldRefreshMenu) yield* refreshMenuSaga();
  // A tablet's user search has no back arrow: pressing the current talk is the way back to it.
  const isShown = talkId === currentTalkId && NavigationService.getCurrentScreen() !== USER_SEARCH_SCREEN;
  if (isShown && !isGoBack) NavigationService.closeDrawer();
  else yield* navigateToTalk(talkId, boardId, entityId, true);
}

function* untilCommunityStarted(): Saga {
  yield* delay(REDIRECT_DELAY);
  while (yield* select(isStartingSelector)) yield* take(FLAGS.COMMUNITY_LOADING);
}

/** Waits for the community's start, whose default talk would otherwise replace the conversation. */
function* redirectUserToDMSaga({ payload }: ReturnType<typeof redirectUserToDM>): Saga {
  const { signedOut } = yield* race({ started: untilCommunityStarted(), signedOut: take(clearStore) });
  if (signedOut) return;
  const boardId = yield* select(directMessagesBoardIdSelector);
  yield* put(actions.onTalkPress(toId(payload.talkId), boardId, DIRECT_CONVERSATION_ENTITY_ID, true, true));
}

export const communityNavigationSaga: WatcherList = [
  takeEvery(actions.onEntityPress, onEntityPressSaga),
  takeEvery(actions.onBoardPress, onBoardPressSaga),
  takeEvery(actions.onTalkPress, onTalkPressSaga),
  takeEvery(redirectUserToDM, redirectUserToDMSaga),
];
