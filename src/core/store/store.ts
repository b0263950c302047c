import {
  configureStore,
  type EnhancedStore,
  type Reducer,
  Tuple,
  type UnknownAction,
} from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';

import { type Saga, reportSagaFailure } from '#/core/store/effects';
import { offlineQueueMiddleware } from '#/core/store/offlineQueue';
import { replayOfflineQueue } from '#/core/store/offlineReplay';
import { createPersistor, type Persistor } from '#/core/store/persistence';
import type { RootState } from '#/core/store/state';
import type { PersistenceConfig } from '#/core/store/storedSlices';

/** The slices that survive a restart. */
const PERSISTED_SLICES = [
  'authentication',
  'profile',
  'notifications',
  'sprint',
  'locale',
  'quizz_answers',
  'trainings',
  'modules',
  'steps',
  'rankings',
  'media',
  'stepcomments',
  'push',
  'offlineQueue',
  'news',
  'companyinfos',
  'documents',
  'sessions',
  'migrations',
  'scorm',
  'upcomingsessions',
  'evaluations',
  'community',
  'catalog',
  'objectives',
  'reviews',
  'skills',
  'settings',
  'bot',
  'customization',
  'dashboard',
] as const satisfies readonly (keyof RootState)[];

const PERSISTENCE: PersistenceConfig = {
  slices: PERSISTED_SLICES,
  itemMaps: ['steps', 'scorm', 'trainings', 'modules', 'catalog', 'reviews', 'community.messages'],
  secrets: { authentication: ['accessToken', 'refreshToken'], bot: ['token'] },
};

let store: EnhancedStore<RootState, UnknownAction> | undefined;
let persistor: Persistor | undefined;

/** For code outside components and sagas. Undefined before `initStore`. */
export const getStore = () => store;
export const getPersistor = () => persistor;

export const initStore = (rootReducer: Reducer<RootState, UnknownAction>, rootSaga: () => Saga<unknown>) => {
  const sagaMiddleware = createSagaMiddleware({ onError: reportSagaFailure });
  store = configureStore({
    reducer: rootReducer,
    middleware: () => new Tuple(offlineQueueMiddleware, sagaMiddleware),
    devTools: false,
  });
  persistor = createPersistor(store, PERSISTENCE);
  sagaMiddleware.run(rootSaga);
  sagaMiddleware.run(replayOfflineQueue);
};
