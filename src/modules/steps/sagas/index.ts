import { downloadOriginalDocument } from '#/core/documents/documentActions';
import { takeEvery, takeLatest, takeLeadingPerKey, type WatcherList } from '#/core/store/effects';
import { storeRestored } from '#/core/store/persistence';
import { immediateResultSagaGenerator } from '#/core/store/sagaFactories';
import {
  downloadStep,
  fetchStep,
  removeDowloadedSteps,
  storeStep,
  validateQuestions,
} from '#/modules/learning';

import { completeDownloadSaga, downloadStepSaga } from '../downloads/downloadStep';
import { downloadOriginalDocumentSaga } from '../downloads/originalDocument';
import { removeDownloadedStepsSaga } from '../downloads/removeDownloadedSteps';
import { fetchStepSaga } from './openStep';
import { restoreQueuedMarksSaga, validateQuestionsSaga } from './validateQuestions';

export const stepSagas: WatcherList = [
  takeEvery(fetchStep, fetchStepSaga),
  takeEvery(validateQuestions, immediateResultSagaGenerator(validateQuestionsSaga)),
  takeEvery(storeRestored, restoreQueuedMarksSaga),
  takeEvery(storeStep, completeDownloadSaga),
  takeLeadingPerKey(downloadStep, ({ payload }) => payload.stepId, downloadStepSaga),
  takeLatest(removeDowloadedSteps, removeDownloadedStepsSaga),
];

export const documentDownloadSagas: WatcherList = [
  takeLatest(downloadOriginalDocument, downloadOriginalDocumentSaga),
];
