import { getSetting } from '#/core/config/buildSettings';
import { mediaDownloadSaga } from '#/core/media/mediaSagas';
import { type Saga, guarded, spawn, type WatcherList } from '#/core/store/effects';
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

/** Spawns each watcher separately, so one failing doesn't stop the others. */
export function* rootSaga(): Saga {
  for (const watchers of Object.values(watcherLists)) {
    for (const watcher of watchers) yield* spawn(guarded(watcher));
  }
}
