import { createAction } from '@reduxjs/toolkit';

import { clearStore, storeSubdomain, storeTokens } from '#/core/session/authActions';
import { storeConnectionState } from '#/core/store/connection';
import { delay, put, takeEvery } from '#/core/store/effects';
import { goOffline, goOnline, hasQueuedEntriesSelector, leaveQueue } from '#/core/store/offlineQueue';
import { NO_VERDICT } from '#/core/store/offlineReplay';
import { storeRestored } from '#/core/store/persistence';
import { offlineSagaGenerator, resultSagaGenerator } from '#/core/store/sagaFactories';

import { startStore } from '../../../tests/unit/runningStore';

const queueable = (type: string) =>
  createAction(type, (stepId: number, name: string) => ({
    payload: { stepId, name },
    meta: { queueIfOffline: true },
  }));
const result = queueable('test/result');
const ping = queueable('test/ping');
const answers = queueable('test/answers');

const REQUEST_TIME = 100;
const wait = jest.advanceTimersByTimeAsync;

const start = () => {
  const tries: string[] = [];
  const failing = new Set<string>();
  function* send({ payload: { name } }: ReturnType<typeof result>) {
    tries.push(name);
    yield* delay(REQUEST_TIME);
    if (name === 'crash') throw new Error('A bug');
    return failing.has(name) ? NO_VERDICT : undefined;
  }
  const { store } = startStore([
    takeEvery(result, resultSagaGenerator(send)),
    takeEvery(ping, offlineSagaGenerator(send)),
    takeEvery(
      answers,
      resultSagaGenerator(function* (action) {
        if (action.payload.name === 'ignored') yield* put(leaveQueue(action));
      }, false),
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
  const queueOffline = (...actions: ReturnType<typeof result>[]) => {
    connect(false);
    actions.forEach(action => dispatch(action));
  };
  signIn('tindral', 7);
  const queued = () => getState().offlineQueue.queue.length;
  return { dispatch, getState, tries, failing, signIn, connect, queueOffline, queued };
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

it('tries a ping once, and keeps the remaining pings while the network is down', async () => {
  const { tries, failing, connect, queueOffline, queued } = start();
  failing.add('ping');
  queueOffline(...Array.from({ length: 50 }, () => ping(1, 'ping')));
  connect(true);
  await wait(20_000);
  expect([tries.length, queued()]).toEqual([4, 46]);
});

it("does not hold a step's result back behind its failing pings", async () => {
  const { tries, failing, connect, queueOffline } = start();
  failing.add('ping');
  queueOffline(...Array.from({ length: 50 }, () => ping(1, 'ping')), result(1, 'a'), result(1, 'b'));
  connect(true);
  await wait(3000);
  expect(tries).toEqual(['ping', 'a', 'b', 'ping']);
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
  dispatch(storeRestored({ offlineQueue: { isOnline: false, queue: [result(1, 'a'), ping(1, 'b')] } }));
  connect(true);
  await wait(1000);
  expect([tries, queued()]).toEqual([['a', 'b'], 0]);
});
