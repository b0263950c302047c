import type { Task } from 'redux-saga';

import {
  type Saga,
  spawn,
  take,
  takeEvery,
  takeLatest,
  takeLatestPerKey,
  takeLeadingPerKey,
  type WatcherList,
} from '#/core/store/effects';
import { withFlag } from '#/core/store/flags';

import * as actions from '../actions';
import { getTalkFlagKey } from '../constants';
import { createTalkSaga, messageUserSaga, startConversationSaga } from './directMessages';
import { initCommunitySaga, leaveRemovedTalk, refreshMenuSaga, updateMenu, watchUnlistedTalks } from './menu';
import {
  catchUpTalkSaga,
  fetchMembersListSaga,
  fetchMessageSaga,
  handleNewSocketMessageSaga,
  loadOlderMessagesSaga,
  loadTalk,
  refreshTalkSaga,
} from './reading';
import { authorizeTalkChannelSaga } from './realtime';
import { fetchUsersListSaga, loadMoreUsersSaga, refreshUsersSaga, searchUsersSaga } from './users';
import {
  postDeleteMessageSaga,
  postMessageSaga,
  postUpdatedMessageSaga,
  reactToMessageSaga,
} from './writing';

export { receiveDirectMessage } from './directMessages';
export { communityNavigationSaga } from './navigation';
export { socketIoSaga } from './realtime';

const canceTask = (task: Task) => task.cancel();
const cancelTasks = (tasks: Task[]) => tasks.forEach(canceTask);

/** The next fetch ends the talk's watchers and their reads. A post is detached, so it runs to its end. */
function* fetchTalkSaga({ payload: { talkId } }: ReturnType<typeof actions.fetchTalk>): Saga {
  const isLoaded = yield* withFlag(getTalkFlagKey('FETCH_LOADING', talkId), loadTalk(talkId));
  const watchers = [
    yield* spawn(takeEvery(actions.refreshTalk, refreshTalkSaga)),
    yield* spawn(takeEvery(actions.loadOlderMessages, loadOlderMessagesSaga)),
    yield* spawn(takeEvery(actions.postMessage, action => spawn(postMessageSaga, action))),
    yield* isLoaded ? spawn(updateMenu) : spawn(leaveRemovedTalk, talkId),
  ];
  try {
    yield* take(actions.fetchTalk);
  } finally {
    cancelTasks(watchers);
  }
}

const byTalk = ({ payload }: { payload: { talkId: number } }) => payload.talkId;
const byMessage = ({ payload }: { payload: { messageId: number } }) => payload.messageId;
const byUser = ({ payload }: { payload: { userId: number } }) => payload.userId;

export const communitySaga: WatcherList = [
  takeLatest(actions.initCommunity, initCommunitySaga),
  takeLatest(actions.refreshMenu, refreshMenuSaga),
  watchUnlistedTalks,
  takeLatest(actions.fetchTalk, fetchTalkSaga),
  takeLatestPerKey(actions.catchUpTalk, byTalk, catchUpTalkSaga),
  takeEvery(actions.handleNewSocketMessage, handleNewSocketMessageSaga),
  takeLatest(actions.fetchMembersList, fetchMembersListSaga),
  takeLatest(actions.fetchMessage, fetchMessageSaga),
  takeEvery(actions.authorizeTalkChannel, authorizeTalkChannelSaga),

  takeEvery(actions.fetchUsersList, fetchUsersListSaga),
  takeEvery(actions.refreshUsers, refreshUsersSaga),
  takeEvery(actions.searchUser, searchUsersSaga),
  takeEvery(actions.loadMoreUsers, loadMoreUsersSaga),

  takeEvery(actions.reactToMessage, reactToMessageSaga),
  takeLeadingPerKey(actions.postUpdatedMessage, byMessage, postUpdatedMessageSaga),
  takeLeadingPerKey(actions.postDeleteMessage, byMessage, postDeleteMessageSaga),
  takeLeadingPerKey(actions.messageUser, byMessage, messageUserSaga),
  takeLeadingPerKey(actions.createTalk, byUser, createTalkSaga),
  takeLeadingPerKey(actions.startConversation, byUser, startConversationSaga),
];
