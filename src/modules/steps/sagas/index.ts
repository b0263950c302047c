import { takeEvery, type WatcherList } from '#/core/store/effects';
import { resultSagaGenerator } from '#/core/store/sagaFactories';
import { fetchStep, validateQuestions } from '#/modules/learning';

import { fetchStepSaga } from './fetchStep';
import { validateQuestionsSaga } from './validateQuestions';

export const stepSagas: WatcherList = [
  takeEvery(fetchStep, fetchStepSaga),
  takeEvery(validateQuestions, resultSagaGenerator(validateQuestionsSaga, false)),
];

export const documentDownloadSagas: WatcherList = [];
