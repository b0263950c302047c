import type { UnknownAction } from '@reduxjs/toolkit';
import { waitFor } from '@testing-library/react-native';

import { getEnvSettings } from '#/core/config/envSettings';
import { clearStore, logOut, storeServer } from '#/core/session/authActions';
import { storeConnectionState } from '#/core/store/connection';
import { storeFlag } from '#/core/store/flags';
import { goOffline, goOnline } from '#/core/store/offlineQueue';
import { appState } from '#/platform/appState';

import { Reply } from '../../../../sandbox/http/reply';
import { startStore } from '../../../../tests/unit/runningStore';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { fetchAndStoreStep } from '../sagas/fetchStep';
import {
  initStepTracking,
  sendStepData,
  sendUserstepstate,
  stopStepTracking,
  updateSessionTime,
  updateUserstepstate,
} from './actions';
import { stepTrackingSaga } from './sagas';

const sandbox = startTestSandbox();

const stateRequests = () => sandbox.control.requests('/userstepstates');

const start = async () => {
  const app = await startSignedIn();
  const queue = () => app.store.getState().offlineQueue.queue;
  return { ...app, untilSent: () => waitFor(() => expect(queue()).toEqual([]), { timeout: 10_000 }) };
};

it.each([
  [10801, 'text', ['success']],
  [10903, 'h5p', ['success']],
  [10904, 'LtiProvider', ['pending']],
  [10802, 'video', ['pending']],
  [11909, 'video', ['success']],
  [11910, 'webcast', ['pending']],
  [11913, 'screencast_omatic', ['success']],
  [11304, 'fileupload', []],
  [10704, 'exam', []],
])('opening step %d (%s) sends the states %j', async (stepId, stepType, states) => {
  const { store, run, untilSent } = await start();
  const trainingId = Math.floor(stepId / 100);
  await run(() => fetchAndStoreStep(trainingId, stepId)).result;
  store.dispatch(sendUserstepstate(stepId, stepType, trainingId));
  await untilSent();
  expect(stateRequests().map(({ body }) => body)).toMatchObject(states.map(state => ({ state })));
});

it('sends a recording finished offline in order, also when a replay fails', async () => {
  const { store, untilSent } = await start();
  store.dispatch(storeConnectionState(false));
  store.dispatch(goOffline());
  store.dispatch(sendUserstepstate(11910, 'webcast', 119));
  store.dispatch(updateSessionTime(11910));
  sandbox.control.disturb({ path: '/userstepstates', reply: new Reply('', 'text/plain', 503) });
  store.dispatch(storeConnectionState(true));
  store.dispatch(goOnline());
  store.dispatch(updateUserstepstate(11910, 'webcast', 119));
  store.dispatch(updateUserstepstate(11910, 'webcast', 119));
  await untilSent();

  expect(stateRequests().map(({ method, status }) => `${method} ${status}`)).toEqual([
    'POST 503',
    'POST 200',
    'GET 200',
    'PUT 200',
    'GET 200',
  ]);
  expect(store.getState().steps.items[11910]?.status).toBe('success');
  expect(sandbox.control.requests('/collector')).toMatchObject([
    { status: 200, body: { idstep: 11910, iduser: 42, referer: 'application', device: 'mobile' } },
  ]);
});

it('sends results without waiting for a slow refresh of their training', async () => {
  const { store, untilSent } = await start();
  const statuses = () => [11910, 11911].map(id => store.getState().steps.items[id]?.status);
  const release = sandbox.control.hold({ path: '/trainings/Training/getTrainingViewDetails', drop: true });
  store.dispatch(sendUserstepstate(11910, 'webcast', 119));
  store.dispatch(sendUserstepstate(11911, 'webcast', 119));
  await untilSent();
  await waitFor(() => expect(statuses()).toEqual(['pending', 'pending']));
  release();
});

it('learns that a step is complete although the response was lost', async () => {
  const { store, untilSent } = await start();
  store.dispatch(sendUserstepstate(11910, 'webcast', 119));
  await waitFor(() => expect(store.getState().steps.items[11910]?.status).toBe('pending'));
  sandbox.control.disturb({ path: '/userstepstates', method: 'PUT', isProcessed: true, drop: true });
  store.dispatch(updateUserstepstate(11910, 'webcast', 119));
  await untilSent();
  await waitFor(() => expect(store.getState().steps.items[11910]?.status).toBe('success'));
  expect(stateRequests().filter(({ method }) => method === 'PUT')).toHaveLength(1);
});

it('repeats a state request with a blank response only while the step has not moved on', async () => {
  const { store } = await start();
  const reply = new Reply('', 'application/json');
  const methods = () =>
    stateRequests()
      .map(({ method }) => method)
      .join(' ');
  const sendBlank = async (method: string, action: UnknownAction) => {
    sandbox.control.disturb({ path: '/userstepstates', method, reply });
    store.dispatch(action);
    // Ends the pause before each retry.
    await waitFor(() => {
      store.dispatch(goOnline());
      expect(store.getState().offlineQueue.queue).toEqual([]);
    });
  };
  await sendBlank('POST', sendUserstepstate(11910, 'webcast', 119));
  await sendBlank('POST', sendUserstepstate(11910, 'webcast', 119));
  expect(methods()).toBe('POST POST POST');

  sandbox.control.disturb({ path: '/userstepstates', method: 'GET', reply });
  await sendBlank('PUT', updateUserstepstate(11910, 'webcast', 119));
  expect(methods()).toBe('POST POST POST GET GET PUT GET PUT');
});

it.each([
  [400, true],
  [403, false],
  [429, false],
  [503, false],
])('goes on with the replay at once after the collector returned %i: %s', async (status, expected) => {
  const { store, sent } = await start();
  store.dispatch(storeConnectionState(false));
  store.dispatch(goOffline());
  store.dispatch(updateSessionTime(11910));
  sandbox.control.disturb({ path: '/collector', reply: new Reply('{}', 'application/json', status) });
  store.dispatch(storeConnectionState(true));
  store.dispatch(goOnline());
  const ended = { payload: { hasVerdict: expected } };
  await waitFor(() => expect(sent({ type: 'offlineQueue/try-ended' })).toMatchObject([ended]));
  expect(store.getState().offlineQueue.queue).toEqual([]);
});

it('pings the collector of the production server that hosts the company', async () => {
  const { store } = await start();
  const pings = () => sandbox.control.requests('/collector');
  store.dispatch(updateSessionTime(11910));
  await waitFor(() => expect(pings()).toHaveLength(1));
  store.dispatch(storeServer('ovh'));
  store.dispatch(updateSessionTime(11910));
  await waitFor(() => expect(pings()).toHaveLength(2));
  const hosts = (['aws', 'ovh'] as const).map(
    server => new URL(getEnvSettings('production', server).SQS_TIME_URL).host,
  );
  expect(pings().map(({ headers }) => headers.host)).toEqual(hosts);
});

it('gives up a state that the server keeps ignoring', async () => {
  const { store } = await start();
  sandbox.control.disturb({ path: '/userstepstates', reply: new Reply('', 'application/json'), times: 9 });
  store.dispatch(sendUserstepstate(10801, 'text', 108));
  await waitFor(() => {
    store.dispatch(goOnline());
    expect(store.getState().offlineQueue.queue).toEqual([]);
  });
  expect(stateRequests()).toHaveLength(3);
});

it('tries a record that the server rejects with every token once, without signing out', async () => {
  const { store, sent, untilSent } = await start();
  const reply = new Reply('{"error":"gone"}', 'application/json', 404);
  sandbox.control.disturb({ path: '/stepdatas', reply, times: 9 });
  const collector = jest.replaceProperty(getEnvSettings('production', 'aws'), 'SQS_TIME_URL', '');
  store.dispatch(storeConnectionState(false));
  store.dispatch(goOffline());
  store.dispatch(sendStepData(11910, 'training.step.activity', 'play'));
  store.dispatch(updateSessionTime(11910));
  store.dispatch(storeConnectionState(true));
  store.dispatch(goOnline());
  await untilSent();
  collector.restore();
  // Each once with the old token and once with a new one.
  expect(sandbox.control.requests('/stepdatas').map(({ path }) => path)).toEqual([
    '/stepdatas/addStepData/11910',
    '/stepdatas/addStepData/11910',
    '/stepdatas/updateSessionTime/11910',
    '/stepdatas/updateSessionTime/11910',
  ]);
  expect(sent(logOut)).toEqual([]);
});

describe('the ticker', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  const startOffline = async () => {
    const { store, sent } = startStore(stepTrackingSaga);
    await jest.advanceTimersByTimeAsync(0);
    store.dispatch(storeConnectionState(false));
    store.dispatch(storeFlag('STEP_IS_CONTENT_SHOWING', true));
    const pingsAfter = (seconds: number) => {
      jest.advanceTimersByTime(seconds * 1000);
      return sent(updateSessionTime)
        .filter(updateSessionTime.match)
        .map(({ payload }) => payload.stepId);
    };
    return { dispatch: store.dispatch, sent, pingsAfter };
  };

  it('moves to a new step, and ignores a second start and the stop of the replaced step', async () => {
    const { dispatch, sent, pingsAfter } = await startOffline();
    dispatch(initStepTracking(1, 11, 'text'));
    expect(pingsAfter(25)).toEqual([11, 11]);

    dispatch(initStepTracking(1, 12, 'text'));
    dispatch(initStepTracking(1, '12', 'text'));
    dispatch(stopStepTracking(11));
    expect(pingsAfter(15)).toEqual([11, 11, 12]);
    expect(sent(sendStepData)).toHaveLength(2);

    dispatch(stopStepTracking(12));
    expect(pingsAfter(30)).toHaveLength(3);
  });

  it('ends at sign-out and does not start in the background', async () => {
    const { dispatch, pingsAfter } = await startOffline();
    dispatch(initStepTracking(1, 11, 'text'));
    dispatch(clearStore());
    jest.spyOn(appState, 'current').mockReturnValue('background');
    dispatch(storeFlag('STEP_IS_CONTENT_SHOWING', true));
    dispatch(initStepTracking(1, 12, 'text'));
    expect(pingsAfter(30)).toEqual([]);
  });
});
