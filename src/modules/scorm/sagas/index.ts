import { takeEvery, takeLatest, takeLatestPerKey, type WatcherList } from '#/core/store/effects';
import { immediateResultSagaGenerator, resultSagaGenerator } from '#/core/store/sagaFactories';
import { fetchTraining } from '#/modules/learning';

import {
  refreshScormDownload,
  resetProgressScormSync,
  saveOfflineProgress,
  saveOnlineProgress,
  sendOfflineInfoToServer,
  sendOnlineData,
  sendOnlineUI,
  setupOnlineScorm,
  setupServer,
  stopServer,
} from '../actions';
import { refreshDownloadSaga, refreshOpenedTrainingSaga } from './downloadedCopy';
import { saveOfflineProgressSaga, setupServerSaga, stopServerSaga } from './offlinePlay';
import { giveUpWatcher, saveOnlineProgressSaga, setupOnlineScormSaga } from './onlinePlay';
import { sendOnlineDataSaga, sendOnlineUISaga } from './onlineReports';
import { recoverItemsSaga, syncSaga } from './sync';

export const scormSagas: WatcherList = [
  takeLatest(setupServer, setupServerSaga),
  takeEvery(stopServer, stopServerSaga),
  takeLatest(saveOfflineProgress, saveOfflineProgressSaga),
  takeEvery(sendOfflineInfoToServer, resultSagaGenerator(syncSaga)),
  takeLatest(resetProgressScormSync, recoverItemsSaga),
  takeLatest(setupOnlineScorm, setupOnlineScormSaga),
  takeLatest(saveOnlineProgress, saveOnlineProgressSaga),
  takeEvery(sendOnlineUI, immediateResultSagaGenerator(sendOnlineUISaga)),
  takeEvery(sendOnlineData, immediateResultSagaGenerator(sendOnlineDataSaga)),
  takeLatestPerKey(refreshScormDownload, ({ payload }) => payload.stepId, refreshDownloadSaga),
  takeLatestPerKey(fetchTraining, ({ payload }) => payload.trainingId, refreshOpenedTrainingSaga),
  giveUpWatcher,
];
