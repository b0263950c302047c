import type { Task } from 'redux-saga';

import { getSetting } from '#/core/config/buildSettings';
import { mediaDownloadSaga } from '#/core/media/mediaSagas';
import { clearStore } from '#/core/session/authActions';
import { cancel, guarded, type Saga, spawn, take, type WatcherList } from '#/core/store/effects';
import { catalogSaga, reviewsSaga } from '#/modules/catalog';
import { botSagas } from '#/modules/coach';
import { communityNavigationSaga, communitySaga, socketIoSaga } from '#/modules/community';
import { dashboardSaga } from '#/modules/dashboard';
import { evaluationsSagas } from '#/modules/evaluations';
import { legalDocumentsSaga } from '#/modules/legalDocuments';
import { newsSaga } from '#/modules/news';
import { notificationsSaga } from '#/modules/notifications';
import { objectivesSaga } from '#/modules/objectives';
import { pathsSaga } from '#/modules/paths';
import { profileSagas } from '#/modules/profile';
import { pushSaga } from '#/modules/push';
import { examSagas } from '#/modules/quiz';
import { scormSagas } from '#/modules/scorm';
import { sessionsSaga, upcomingSessionsSagas } from '#/modules/sessions';
import { signupSettingsSaga } from '#/modules/signup';
import { skillsSaga } from '#/modules/skills';
import { sprintSaga } from '#/modules/sprint';
import {
  documentDownloadSagas,
  fileUploadStepSaga,
  stepCommentsSaga,
  stepSagas,
  stepTrackingSaga,
} from '#/modules/steps';
import { trainingBoardsSaga } from '#/modules/trainingBoards';
import { trainingElementNavigationSaga, trainingsSagas } from '#/modules/trainings';
import { loginSagas } from '#/root/sagas';
import { localeSaga } from '#/root/sagas/locale';

export const watcherLists: Record<string, WatcherList> = {
  notificationsSaga,
  profileSagas,
  loginSagas,
  newsSaga,
  trainingsSagas,
  stepSagas,
  sprintSaga,
  stepCommentsSaga,
  stepTrackingSaga,
  trainingElementNavigationSaga,
  sessionsSaga,
  localeSaga,
  mediaDownloadSaga,
  pushSaga: getSetting('enableRemoteNotifications') ? pushSaga : [],
  documentDownloadSagas,
  examSagas,
  scormSagas,
  upcomingSessionsSagas,
  evaluationsSagas,
  communitySaga,
  communityNavigationSaga,
  catalogSaga,
  objectivesSaga,
  reviewsSaga,
  legalDocumentsSaga,
  fileUploadStepSaga,
  skillsSaga,
  socketIoSaga,
  trainingBoardsSaga,
  dashboardSaga,
  pathsSaga,
  signupSettingsSaga,
  botSagas,
};

/** These run the sign-out itself, or finish their part of it after the store is cleared. */
const outliveSession = new Set([loginSagas, pushSaga, botSagas]);

/** Spawns each watcher separately, so one failing doesn't stop the others. */
function* spawnAll(lists: WatcherList[]): Saga<Task[]> {
  const tasks: Task[] = [];
  for (const watcher of lists.flat()) tasks.push(yield* spawn(guarded(watcher)));
  return tasks;
}

/**
 * Restarts the features' watchers whenever the store is cleared. That cancels what they were running, which
 * would otherwise go on to send requests, store data and show messages for the next learner.
 */
export function* rootSaga(): Saga {
  const lists = Object.values(watcherLists);
  yield* spawnAll(lists.filter(list => outliveSession.has(list)));
  while (true) {
    const tasks = yield* spawnAll(lists.filter(list => !outliveSession.has(list)));
    yield* take(clearStore);
    yield* cancel(tasks);
  }
}
