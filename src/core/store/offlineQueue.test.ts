import { createAction, type UnknownAction } from '@reduxjs/toolkit';

import { clearStore, storeSubdomain, storeTokens } from '#/core/session/authActions';
import { storeConnectionState } from '#/core/store/connection';
import { delay, fork, put, select, takeEvery } from '#/core/store/effects';
import {
  ACTIVITY_TYPE,
  addEntry,
  createEntry,
  goOffline,
  goOnline,
  hasQueuedEntriesSelector,
  leaveQueue,
  PING_TYPE,
} from '#/core/store/offlineQueue';
import { NO_VERDICT } from '#/core/store/offlineReplay';
import { storeRestored } from '#/core/store/persistence';
import {
  immediateResultSagaGenerator,
  offlineSagaGenerator,
  resultSagaGenerator,
} from '#/core/store/sagaFactories';

import { startStore } from '../../../tests/unit/runningStore';

const queueable = (type: string) =>
  createAction(type, (stepId: number, name: string) => ({
    payload: { stepId, name },
    meta: { queueIfOffline: true },
  }));
const result = queueable('test/result');
const activity = queueable(ACTIVITY_TYPE);
const ping = queueable(PING_TYPE);
const answers = queueable('test/answers');

const REQUEST_TIME = 100;
const wait = jest.advanceTimersByTimeAsync;

const start = () => {
  const tries: string[] = [];
  const failing = new Set<string>();
  function* send({ payload: { name } }: ReturnType<typeof result>) {
    tries.push(name);
    yield* delay(name === 'hangs' ? 60_000 : REQUEST_TIME);
    if (name === 'crash') throw new Error('A bug');
    return failing.has(name) ? NO_VERDICT : undefined;
  }
  const { store, run } = startStore([
    takeEvery(result, resultSagaGenerator(send)),
    takeEvery([activity, ping], offlineSagaGenerator(send)),
    takeEvery(
      answers,
      immediateResultSagaGenerator(function* (action) {
        if (action.payload.name === 'ignored') yield* put(leaveQueue(action));
      }),
    ),
  ]);
  const { dispatch, getState } = store;
  const signIn = (subdomain: string, id: number | null) => {
    dispatch(storeSubdomain(subdomain));
    dispatch(storeTokens({ accessToken: 'access', refreshToken: 'refresh' }));
    dispatch(storeRestored({ profile: { ...getState().profile, id } }));
  };
  const connect = (isConnected: boolean) => {
    dispatch(storeConnectionState(isConnected));
    dispatch(isConnected ? goOnline() : goOffline());
  };
  const queueOffline = (...actions: UnknownAction[]) => {
    connect(false);
    actions.forEach(action => dispatch(action));
  };
  signIn('tindral', 7);
  const queued = () => getState().offlineQueue.queue.length;
  return { dispatch, getState, run, tries, failing, signIn, connect, queueOffline, queued };
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('replays one entry at a time, removes it only afterwards, and stops when going offline', async () => {
  const { tries, connect, queueOffline, queued } = start();
  queueOffline(result(1, 'a'), ping(2, 'b'), ping(1, 'c'));
  connect(true);
  expect([tries, queued()]).toEqual([['a'], 3]);
  await wait(REQUEST_TIME);
  connect(false);
  await wait(60_000);
  expect([tries, queued()]).toEqual([['a', 'b'], 1]);
  connect(true);
  await wait(REQUEST_TIME);
  expect([tries, queued()]).toEqual([['a', 'b', 'c'], 0]);
});

it('sends an entry once although the device reconnects as it is queued', async () => {
  const { run, tries } = start();
  await run(function* () {
    yield* fork(put, addEntry(yield* select(createEntry, result(1, 'a'))));
    yield* put(goOnline());
  }).result;
  await wait(1000);
  expect(tries).toEqual(['a']);
});

it('retries a result without verdict with backoff, and at once on reconnection', async () => {
  const { tries, failing, connect, queueOffline, queued } = start();
  failing.add('a');
  queueOffline(result(1, 'a'));
  connect(true);
  await wait(20_000);
  expect(tries).toHaveLength(4);
  failing.clear();
  connect(true);
  await wait(REQUEST_TIME);
  expect([tries.length, queued()]).toEqual([5, 0]);
});

it('lets other steps pass an entry without verdict, but not its own step', async () => {
  const { dispatch, tries, failing, connect, queueOffline } = start();
  failing.add('stuck');
  queueOffline(result(1, 'stuck'), result(1, 'later'), result(2, 'other'));
  connect(true);
  dispatch(result(1, 'online'));
  await wait(3000);
  expect(tries.splice(0)).toEqual(['stuck', 'other', 'stuck']);
  failing.clear();
  await wait(10_000);
  expect(tries).toEqual(['stuck', 'later', 'online']);
});

it("sends a step's waiting result although another step's is in a long backoff", async () => {
  const { dispatch, tries, failing, connect, queueOffline } = start();
  failing.add('stuck');
  queueOffline(result(1, 'stuck'));
  connect(true);
  await wait(100_000);
  tries.length = 0;
  dispatch(result(2, 'a'));
  dispatch(result(2, 'b'));
  await wait(3 * REQUEST_TIME);
  expect(tries).toEqual(['a', 'b', 'stuck']);
});

it('tries a ping once, and keeps the remaining pings while their host is down', async () => {
  const { run, tries, failing, connect, queueOffline, queued } = start();
  failing.add('ping');
  queueOffline(...Array.from({ length: 50 }, () => ping(1, 'ping')));
  connect(true);
  await wait(20_000);
  expect([tries.length, queued()]).toEqual([4, 46]);
  await run(function* () {
    yield* put(addEntry(yield* select(createEntry, result(1, 'a'))));
  }).result;
  expect(tries.at(-1)).toBe('a');
});

it("does not hold a step's result back behind its failing activity records", async () => {
  const { dispatch, tries, failing, connect, queueOffline } = start();
  failing.add('activity');
  queueOffline(...Array.from({ length: 50 }, () => activity(1, 'activity')));
  connect(true);
  dispatch(result(1, 'a'));
  await wait(1000);
  dispatch(result(1, 'b'));
  await wait(2000);
  expect(tries).toEqual(['activity', 'a', 'b', 'activity']);
});

it("sends the open step's results first, then other results, activity records and pings", async () => {
  const { dispatch, tries, connect, queueOffline } = start();
  const values = { ...result(0, 'values'), payload: { playedStepId: 2, name: 'values' } };
  dispatch(storeRestored({ tracking: { openStepId: 2 } }));
  queueOffline(ping(1, 'p'), activity(2, 'played'), result(1, 'a'), activity(1, 'paused'));
  queueOffline(ping(2, 'q'), result(2, 'b'), values, result(2, 'c'));
  connect(true);
  await wait(1000);
  expect(tries).toEqual(['b', 'values', 'c', 'a', 'played', 'paused', 'p', 'q']);
});

it('sends pings between the tries of a result that gets no verdict', async () => {
  const { tries, failing, connect, queueOffline, queued } = start();
  failing.add('stuck');
  queueOffline(...Array.from({ length: 99 }, () => ping(1, 'ping')), result(1, 'stuck'), result(1, 'later'));
  connect(true);
  await wait(5000);
  expect(tries.filter(name => name !== 'ping')).toEqual(['stuck', 'stuck']);
  await wait(20_000);
  expect(queued()).toBe(2);
});

it('lets neither a ping nor a request from before a reconnection hold back other results', async () => {
  const { dispatch, tries, connect, queueOffline } = start();
  queueOffline(ping(1, 'hangs'), ping(1, 'p'));
  connect(true);
  dispatch(result(1, 'a'));
  await wait(REQUEST_TIME);
  queueOffline(result(2, 'hangs'), result(2, 'later'), result(3, 'b'));
  connect(true);
  await wait(REQUEST_TIME);
  connect(true);
  await wait(REQUEST_TIME);
  expect(tries).toEqual(['hangs', 'a', 'hangs', 'b']);
});

it('sends one ping at a time, however often the device reconnects', () => {
  const { tries, connect, queueOffline } = start();
  queueOffline(ping(1, 'hangs'), ping(1, 'p'), ping(2, 'q'));
  for (let i = 0; i < 3; i++) connect(true);
  expect(tries).toEqual(['hangs']);
});

it('queues a result dispatched online until it has a verdict', async () => {
  const { dispatch, getState, tries, failing, queued } = start();
  failing.add('a');
  dispatch(result(1, 'a'));
  dispatch(result(1, 'b'));
  await wait(1000);
  expect(tries).toEqual(['a']);
  expect(hasQueuedEntriesSelector(getState(), '1', result.type)).toBe(true);
  expect(hasQueuedEntriesSelector(getState(), 1, ping.type)).toBe(false);
  failing.clear();
  await wait(2000);
  expect([tries, queued()]).toEqual([['a', 'a', 'b'], 0]);
});

it('drops an action that is ignored, crashes its saga or has none', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const { tries, connect, queueOffline, queued } = start();
  queueOffline(answers(1, 'kept'), answers(1, 'ignored'));
  expect(queued()).toBe(1);
  queueOffline(result(1, 'crash'), queueable('test/unknown')(1, 'x'), result(1, 'last'));
  connect(true);
  await wait(1000);
  expect([tries, queued()]).toEqual([['crash', 'last'], 0]);
  warn.mockRestore();
});

it.each<[string, [string, number | null] | null, string[]]>([
  ['the learner who queued it', ['tindral', 7], ['a']],
  ['nobody', null, []],
  ['a colleague', ['tindral', 8], []],
  ['a learner of another company', ['mellby', 7], []],
  ['a learner whose profile is still unknown', ['tindral', null], []],
])('replays a restored queue only for its owner: %s is signed in', async (_, learner, expected) => {
  const { dispatch, getState, tries, signIn, connect, queueOffline } = start();
  queueOffline(result(1, 'a'));
  if (learner) {
    const { offlineQueue } = getState();
    dispatch(clearStore());
    dispatch(storeRestored({ offlineQueue }));
    signIn(...learner);
  } else {
    dispatch(storeTokens({ accessToken: null, refreshToken: null }));
  }
  connect(true);
  await wait(1000);
  expect(tries).toEqual(expected);
  expect(getState().offlineQueue.queue).toHaveLength(1 - expected.length);
});

it('replays the plain actions that an earlier version stored', async () => {
  const { dispatch, tries, connect, queued } = start();
  dispatch(storeRestored({ offlineQueue: { isOnline: false, queue: [ping(1, 'b'), result(1, 'a')] } }));
  connect(true);
  await wait(1000);
  expect([tries, queued()]).toEqual([['a', 'b'], 0]);
});

it('sends pings for as long as a result takes to fail', async () => {
  const { failing, connect, queueOffline, queued } = start();
  failing.add('hangs');
  queueOffline(result(1, 'hangs'), ...Array.from({ length: 360 }, () => ping(1, 'ping')));
  connect(true);
  await wait(120_000);
  expect(queued()).toBe(1);
});

it("soon retries a result that was sent online although another step's is in a long backoff", async () => {
  const { dispatch, tries, failing, connect, queueOffline } = start();
  failing.add('stuck').add('a');
  queueOffline(result(1, 'stuck'));
  connect(true);
  await wait(100_000);
  tries.length = 0;
  dispatch(result(2, 'a'));
  await wait(3000);
  expect(tries).toEqual(['a', 'a']);
});
