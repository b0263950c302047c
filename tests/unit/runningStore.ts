import { createAction, type UnknownAction } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';

import { startNewSession } from '#/core/session/AuthSession';
import * as effects from '#/core/store/effects';
import { type Saga, guarded, spawn, take, type WatcherList } from '#/core/store/effects';
import { goOffline } from '#/core/store/offlineQueue';
import { getStore, initStore } from '#/core/store/store';
import { keyValueStorage } from '#/platform/keyValueStorage';
import { secureStorage } from '#/platform/secureStorage';
import { rootReducer } from '#/root/store/rootReducer';

const { spawn: spawnUntracked } = effects;

/** Started with `spawn`, by the tests or by the app, so cancelling another saga doesn't end them. */
const tasks: Task[] = [];

const trackTasks = () =>
  jest.spyOn(effects, 'spawn').mockImplementation(function* (...args) {
    const task = yield* spawnUntracked(...args);
    tasks.push(task);
    return task;
  });

/** Sagas that go on after the last test make Jest fail, if it runs all test files in one process. */
const stopSagas = () => {
  for (const task of tasks) task.cancel();
  tasks.length = 0;
  // Keeps the offline queue from retrying its entries.
  getStore()?.dispatch(goOffline());
};
afterAll(stopSagas);

const start = createAction<() => Saga<unknown>>('test/start-saga');

/** Mocks storage, so that no store rehydrates an earlier test's state. */
const mockStorage = () => {
  for (const storage of [keyValueStorage, secureStorage]) {
    jest.spyOn(storage, 'getItem').mockResolvedValue(null);
    jest.spyOn(storage, 'setItem').mockResolvedValue();
  }
  jest.spyOn(keyValueStorage, 'readAll').mockResolvedValue(new Map());
  jest.spyOn(keyValueStorage, 'writeBatch').mockResolvedValue();
  jest.spyOn(secureStorage, 'removeItem').mockResolvedValue();
};

/** Creates a store with the real reducers and the given watchers, and records dispatched actions. */
export const startStore = (watchers: WatcherList = []) => {
  const actions: UnknownAction[] = [];
  stopSagas();
  trackTasks();
  mockStorage();
  // Sagas that an earlier test left running must not hold this store's flags.
  startNewSession();

  function* rootSaga(): Saga {
    for (const watcher of watchers) yield* spawn(guarded(watcher));
    while (true) {
      const { payload } = yield* take(start);
      yield* spawn(payload);
    }
  }

  initStore((state, action) => {
    actions.push(action);
    return rootReducer(state, action);
  }, rootSaga);
  const store = getStore();
  if (!store) throw new Error('There is no store');

  return {
    store,
    /** The dispatched actions of a type. */
    sent: ({ type }: { type: string }) => actions.filter(action => action.type === type),
    /** Runs a saga in the store's middleware. Returns its result and a cancel function. */
    run: <Result>(saga: () => Saga<Result>) => {
      const running: { task?: Task } = {};
      const result = new Promise<Result>((resolve, reject) => {
        function* settle(): Saga {
          try {
            resolve(yield* saga());
          } catch (error) {
            reject(error);
          }
        }
        store.dispatch(
          start(function* () {
            running.task = yield* spawn(settle);
          }),
        );
      });
      return { result, cancel: () => running.task?.cancel() };
    },
  };
};
