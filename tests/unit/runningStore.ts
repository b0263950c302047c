import { createAction, type UnknownAction } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';

import { rootReducer } from '#/core/root/rootReducer';
import { type Flow, guarded, spawn, take, type WatcherList } from '#/core/store/effects';
import { getStore, initStore } from '#/core/store/store';
import { keyValueStorage } from '#/platform/keyValueStorage';
import { secureStorage } from '#/platform/secureStorage';

const start = createAction<() => Flow<unknown>>('test/start-flow');

/** No store finds what an earlier one has kept. */
const keepNothing = () => {
  for (const storage of [keyValueStorage, secureStorage]) {
    jest.spyOn(storage, 'getItem').mockResolvedValue(null);
    jest.spyOn(storage, 'setItem').mockResolvedValue();
    jest.spyOn(storage, 'removeItem').mockResolvedValue();
  }
};

/** A new store with the real reducers and the given watchers, and what is dispatched to it. */
export const startStore = (watchers: WatcherList = []) => {
  const actions: UnknownAction[] = [];
  keepNothing();

  function* rootSaga(): Flow {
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
    /** Runs a flow as the application's flows run; `task` can be cancelled. */
    run: <Result>(flow: () => Flow<Result>) => {
      const running: { task?: Task } = {};
      const result = new Promise<Result>((resolve, reject) => {
        function* settle(): Flow {
          try {
            resolve(yield* flow());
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
