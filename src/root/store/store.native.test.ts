import { createAction } from '@reduxjs/toolkit';

import { CrashReporter } from '#/core/services/CrashReporter';
import { clearStore, goBack, setCurrentScreen, storeTokens } from '#/core/session/authActions';
import { storeConnectionState } from '#/core/store/connection';
import { take, takeEvery, type WatcherList } from '#/core/store/effects';
import { storeFlag } from '#/core/store/flags';
import { goOffline, goOnline } from '#/core/store/offlineQueue';
import { storeRestored } from '#/core/store/persistence';
import { actionGenerator, offlineSagaGenerator } from '#/core/store/sagaFactories';
import { getPersistor, getStore, initStore } from '#/core/store/store';
import { keyValueStorage } from '#/platform/keyValueStorage';
import { rootReducer } from '#/root/store/rootReducer';
import { rootSaga, watcherLists } from '#/root/store/rootSaga';

/** The real store, with the first watcher list replaced. */
const startStore = async (firstList: WatcherList = []) => {
  jest.replaceProperty(watcherLists, 'notificationsSaga', firstList);
  initStore(rootReducer, rootSaga);
  const store = getStore();
  const persistor = getPersistor();
  if (!store || !persistor) throw new Error('There is no store');
  await persistor.restored;
  return { store, persistor };
};

const sendResult = createAction('test/send-result', (id: number, skipOptimist?: boolean) => ({
  payload: { id },
  meta: { queueIfOffline: true, skipOptimist },
}));

const MARK = { marked: true };
const isMarked = (slice: unknown) => JSON.stringify(slice).includes('"marked":true');

/** Marks every slice as filled. */
const markAll = (state: object) =>
  storeRestored(
    Object.fromEntries(Object.entries(state).map(([name, slice]) => [name, { ...slice, ...MARK }])),
  );

beforeEach(async () => {
  for (const key of await keyValueStorage.keys()) await keyValueStorage.writeBatch({ [key]: null });
});
afterEach(() => jest.restoreAllMocks());

it("cancels a feature's running sagas at sign-out, and keeps its watchers", async () => {
  const finished: number[] = [];
  const { store } = await startStore([
    takeEvery(sendResult, function* ({ payload }) {
      yield* take(goBack);
      finished.push(payload.id);
    }),
  ]);
  for (const action of [sendResult(1), clearStore(), sendResult(2), goBack()]) store.dispatch(action);
  expect(finished).toEqual([2]);
});

it('drops transient state on restart and keeps the rest', async () => {
  const { store, persistor } = await startStore();
  store.dispatch(markAll(store.getState()));
  await persistor.flush();
  const { store: restarted } = await startStore();
  const slices = Object.entries(restarted.getState());
  expect(slices).toHaveLength(38);
  expect(slices.filter(([, slice]) => !isMarked(slice)).map(([name]) => name)).toEqual([
    'communitynav',
    'connection',
    'flags',
    'legal_documents',
    'paths',
    'tracking',
    'training_boards',
  ]);
  expect(restarted.getState().authentication).toMatchObject({ ...MARK, accessToken: null });
});

it('drops all user data when cleared', async () => {
  const { store } = await startStore();
  const { connection, offlineQueue, authentication, migrations, ...ofTheUser } = store.getState();
  store.dispatch(markAll(ofTheUser));
  store.dispatch(setCurrentScreen(3));
  store.dispatch(storeConnectionState(false));
  store.dispatch(goOffline());
  store.dispatch(sendResult(1));
  store.dispatch(storeRestored({ migrations: { lastVersion: 2 } }));

  store.dispatch(clearStore());
  expect(store.getState()).toEqual({
    ...ofTheUser,
    connection: { isConnected: false },
    offlineQueue: { isOnline: false, queue: [] },
    authentication: { ...authentication, currentScreen: 3 },
    migrations: { lastVersion: 2 },
    flags: { APP_DISPATCH_LOADING: false },
  });
});

it('passes queued actions through while offline and replays them in order once online', async () => {
  const log: string[] = [];
  const note = (name: string) =>
    function* ({ payload, meta }: ReturnType<typeof sendResult>) {
      log.push(`${name} ${payload.id}${meta.skipOptimist ? ' again' : ''}`);
    };
  const { store } = await startStore([
    takeEvery(sendResult, offlineSagaGenerator(note('send'))),
    takeEvery(sendResult, offlineSagaGenerator(note('check'), false)),
  ]);
  store.dispatch(storeTokens({ accessToken: 'a', refreshToken: 'r' }));
  store.dispatch(sendResult(0));
  store.dispatch(storeConnectionState(false));
  store.dispatch(goOffline());
  store.dispatch(sendResult(1));
  store.dispatch(storeFlag('STEP_LOADING', true));
  store.dispatch(sendResult(2));
  expect(log.splice(0)).toEqual(['send 0', 'check 0', 'check 1', 'check 2']);

  store.dispatch(storeConnectionState(true));
  store.dispatch(goOnline());
  expect(log).toEqual(['send 1 again', 'check 1 again', 'send 2 again', 'check 2 again']);
  expect(store.getState().offlineQueue).toEqual({ isOnline: true, queue: [] });
});

it('keeps all other sagas running when one fails, and reports it', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const report = jest.spyOn(CrashReporter, 'captureException').mockImplementation();
  const healthy = jest.fn();
  const fail = (message: string) =>
    function* () {
      throw new Error(message);
    };
  const { store } = await startStore([
    fail('Never started'),
    takeEvery(sendResult, fail('Refused')),
    takeEvery(sendResult, function* () {
      healthy();
    }),
  ]);
  store.dispatch(sendResult(1));
  store.dispatch(sendResult(2));
  expect(healthy).toHaveBeenCalledTimes(2);
  expect(report.mock.calls.map(([error]) => String(error))).toEqual([
    'Error: Never started',
    'Error: Refused',
    'Error: Refused',
  ]);

  store.dispatch(setCurrentScreen(6));
  store.dispatch(goBack());
  expect(store.getState().authentication.currentScreen).toBe(3);
});

it('namespaces generated actions by screen', () => {
  const fetchOngoing = actionGenerator('FETCH_OBJECTIVES', 'ONGOING');
  expect(fetchOngoing()).toEqual({ type: 'FETCH_OBJECTIVES:ONGOING', payload: {} });
});
