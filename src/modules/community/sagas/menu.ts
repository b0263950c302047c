import { api } from '#/core/api/api';
import { NavigationService } from '#/core/navigation/NavigationService';
import { Analytics } from '#/core/services/Analytics';
import { isConnectedSelector } from '#/core/store/connection';
import { delay, put, type Saga, select, take } from '#/core/store/effects';
import { withFailureToast, withFailureWarning } from '#/core/store/failures';
import { createFlagSelector, storeFlag, withFlag } from '#/core/store/flags';
import { rememberRequest } from '#/core/store/lateResponses';

import {
  incrementUnreadMessagesCount,
  incrementUnreadMessagesCountsCount,
  type initCommunity,
  storeMenuItems,
} from '../actions';
import {
  DIRECT_CONVERSATION_ENTITY_ID,
  FLAGS,
  SCREEN_TALK_1,
  SCREEN_TALK_2,
  SCREEN_TALK_LOADING,
} from '../constants';
import { formatLeftSideBar, formatUnreadMessagesCount } from '../formatters';
import { closeAllBoards, openBoard, storeCurrentTalk } from '../navActions';
import type { MenuResponse, UnreadCountsResponse } from '../responses';
import { currentTalkIdSelector, isRedirectingSelector, talkNavSelector } from '../selectors/menu';
import {
  defaultTalkSelector,
  hasAccessToCommunitySelector,
  isDirectTalkSelector,
  talkIdsSelector,
  talkSelector,
  unlistedTalkIdsSelector,
  validTalkSelector,
} from '../selectors/records';

export function* fetchMenu(): Saga {
  const mayReplace = rememberRequest();
  const response = yield* api.get<MenuResponse>('/communities/getLeftSideBar', { showDirectMessages: 1 });
  const { entitiesList, entitiesItems, boardsItems, talksItems } = formatLeftSideBar(response);
  if (mayReplace('community menu'))
    yield* put(storeMenuItems(entitiesList, entitiesItems, boardsItems, talksItems));
}

function* requestUnreadMessagesCount(): Saga {
  const talkIds = yield* select(talkIdsSelector);
  if (talkIds.length === 0) return;
  const mayReplace = rememberRequest();
  const response = yield* api.get<UnreadCountsResponse>('/communities/getTalksUnreadMessagesCount', {
    talkIdsImploded: talkIds.join(','),
    getTrainingMessage: 1,
  });
  const counts = formatUnreadMessagesCount(response);
  if (mayReplace('unread counts')) yield* put(incrementUnreadMessagesCountsCount(counts));
}

const fetchUnreadMessagesCount = () =>
  withFailureWarning('Failed to fetch the unread counts', requestUnreadMessagesCount());

function* refreshMenu(): Saga {
  if (yield* withFailureToast('Failed to refresh the community menu', fetchMenu()))
    yield* fetchUnreadMessagesCount();
}

export const refreshMenuSaga = () => withFlag(FLAGS.COMMUNITY_REFRESHING, refreshMenu());

/** Also true before the loading screen has dispatched `initCommunity`. */
export const isStartingSelector = createFlagSelector(FLAGS.COMMUNITY_LOADING, true);

/** Call it after fetching a talk. Updates the unread counts, and fetches a menu that failed to load earlier. */
export function* updateMenu(): Saga {
  if (!(yield* select(isConnectedSelector))) return;
  // The counts replace all others, so they must include the talks that are new in the menu.
  while (yield* select(isStartingSelector)) yield* take(FLAGS.COMMUNITY_LOADING);
  // A notification can open a talk although the community failed to start.
  const isMenuMissing = yield* select(createFlagSelector(FLAGS.COMMUNITY_ERROR));
  if (isMenuMissing && (yield* withFailureWarning('Failed to fetch the community menu', fetchMenu())))
    yield* put(storeFlag(FLAGS.COMMUNITY_ERROR, false));
  yield* fetchUnreadMessagesCount();
}

/**
 * Fetches the menu when a talk that it doesn't list has unread messages, such as a colleague's first one. A talk that
 * is still missing afterwards is not looked for again, unless it is an old conversation that gets a new message: the
 * menu lists only the latest ones.
 */
export function* watchUnlistedTalks(): Saga {
  const missingIds = new Set<number>();
  while (true) {
    const ids = (yield* select(unlistedTalkIdsSelector)).filter(id => !missingIds.has(id));
    if (ids.length > 0 && (yield* withFailureWarning('Failed to fetch the community menu', fetchMenu()))) {
      const listedIds = yield* select(talkIdsSelector);
      for (const id of ids) if (!listedIds.includes(id)) missingIds.add(id);
    } else {
      const change = yield* take([incrementUnreadMessagesCount, incrementUnreadMessagesCountsCount]);
      if (!incrementUnreadMessagesCount.match(change)) continue;
      const { talkId } = change.payload;
      if (yield* select(talkSelector, talkId)) missingIds.delete(talkId);
    }
  }
}

/** Opens the talk in whichever of the two talk routes was not shown last. */
export function* navigateToTalk(
  talkId: number,
  boardId: number | undefined,
  entityId: number,
  shouldDelay = false,
  resetStack = false,
): Saga {
  if (entityId === DIRECT_CONVERSATION_ENTITY_ID) {
    Analytics.logEvent('NavigatetoDM');
    yield* put(closeAllBoards());
  }
  const route = NavigationService.getCurrentTalkScreen() === SCREEN_TALK_1 ? SCREEN_TALK_2 : SCREEN_TALK_1;
  const { talkTitle: title, isDefaultTalkOfBoard } = yield* select(talkNavSelector, boardId, talkId);
  NavigationService.navigate(route, { title, talkId, isDefaultTalkOfBoard, entityId, boardId }, resetStack);
  if (shouldDelay) yield* delay(0);
  yield* put(storeCurrentTalk(talkId, boardId, entityId));
}

export function* isTalkOnTop(talkId: number): Saga<boolean> {
  const screen = NavigationService.getCurrentScreen();
  const isTalkScreen = screen === SCREEN_TALK_1 || screen === SCREEN_TALK_2;
  return isTalkScreen && (yield* select(currentTalkIdSelector)) === talkId;
}

function* leaveIfRemoved(talkId: number): Saga {
  // The menu lists only the latest direct talks.
  if (yield* select(isDirectTalkSelector, talkId)) return;
  yield* fetchMenu();
  if ((yield* select(talkIdsSelector)).includes(talkId) || !(yield* isTalkOnTop(talkId))) return;
  NavigationService.navigate(SCREEN_TALK_LOADING, undefined, true);
}

/** After a failed load: opens the default talk if the learner was removed from this one. */
export const leaveRemovedTalk = (talkId: number) =>
  withFailureWarning('Failed to look for a talk in the menu', leaveIfRemoved(talkId));

type AskedTalk = ReturnType<typeof initCommunity>['payload'];

/** Replaces the loading route with the first talk, unless another screen has replaced it already. */
function* openFirstTalk({ talkId, boardId, entityId }: AskedTalk): Saga {
  const target =
    talkId && boardId && entityId
      ? yield* select(validTalkSelector, talkId, boardId, entityId)
      : yield* select(defaultTalkSelector);
  const screen = NavigationService.getCommunityScreen() ?? SCREEN_TALK_LOADING;
  if (target && screen === SCREEN_TALK_LOADING) {
    yield* navigateToTalk(target.talkId, target.boardId, target.entityId, false, true);
    yield* put(openBoard(target.boardId, true));
  }
  yield* put(storeFlag(FLAGS.COMMUNITY_TALKS_UNAVAILABLE, !target));
}

function* startCommunity(asked: AskedTalk): Saga {
  const hasAccess = yield* select(hasAccessToCommunitySelector);
  yield* put(storeFlag(FLAGS.COMMUNITY_HAS_ACCESS, hasAccess));
  if (!hasAccess) {
    yield* put(storeFlag(FLAGS.COMMUNITY_ERROR, false));
    return;
  }
  // The drawer that shows the talk has only just been rendered.
  yield* delay(0);
  const hasStoredTalks = (yield* select(talkIdsSelector)).length > 0;
  // A tapped notification waits for the new menu, and then opens its own talk.
  if (hasStoredTalks && !(yield* select(isRedirectingSelector))) yield* openFirstTalk(asked);

  const hasMenu = (yield* select(isConnectedSelector))
    ? yield* withFailureWarning('Failed to fetch the community menu', fetchMenu())
    : hasStoredTalks;
  if (hasMenu) yield* openFirstTalk(asked);
  yield* put(storeFlag(FLAGS.COMMUNITY_ERROR, !hasMenu));
}

const areTalksUnavailableSelector = createFlagSelector(FLAGS.COMMUNITY_TALKS_UNAVAILABLE);

export function* initCommunitySaga({ payload: asked }: ReturnType<typeof initCommunity>): Saga {
  yield* withFlag(FLAGS.COMMUNITY_LOADING, startCommunity(asked));
  // The first talk can come later, with a colleague's message or when the learner pulls the menu.
  while (yield* select(areTalksUnavailableSelector)) {
    yield* take(storeMenuItems);
    yield* openFirstTalk(asked);
  }
}
