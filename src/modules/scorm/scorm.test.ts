/*
 * Drives SCORM play through a signed-in app and a sandbox server, and checks both the requests
 * that arrive and the state that remains. Most tests start from one downloaded step, dispatch what
 * a player would, and make the sandbox misbehave: `disturb` spoils one response unless `times`
 * says otherwise, and `hold` keeps a response back until the returned function is called, so that
 * a test can act in the middle of a request. Tests that skip long waits use fake timers for that
 * stretch only, and return to real ones before they wait for the sandbox again.
 */
import type { Action } from '@reduxjs/toolkit';
import { act, waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import { settings } from '#/core/config/settings';
import { SCORM_DIRECTORY } from '#/core/content/scormUtils';
import { NavigationService } from '#/core/navigation/NavigationService';
import { NotificationService } from '#/core/services/NotificationService';
import { ToastService } from '#/core/services/ToastService';
import { storeConnectionState } from '#/core/store/connection';
import { goOffline, goOnline, PING_TYPE } from '#/core/store/offlineQueue';
import { storeRestored } from '#/core/store/persistence';
import {
  fetchTraining,
  refreshTraining,
  storeStep,
  storeStepOffline,
  storeTraining,
} from '#/modules/learning';
import { fetchAndStoreStep } from '#/modules/steps/sagas/fetchStep';
import { sendUserstepstate } from '#/modules/steps/tracking/actions';
import { files } from '#/platform/files';
import { staticServer } from '#/platform/staticServer';
import { zip } from '#/platform/zip';

import { TOPIC } from '../../../sandbox/features/scorm/topic';
import { Reply } from '../../../sandbox/http/reply';
import { renderNavigator } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import { until } from '../../../tests/unit/until';
import * as actions from './actions';
import { readOfflineMessage, readOnlineMessage } from './bridge';
import { formatOfflineInfo } from './formatters';
import { importScormZip } from './packageFiles';
import { publish } from './topic/publish';
import type { ScormData } from './types';

const [TRAINING, STEP, STATE_ID] = [110, 11001, 70011001];
const SYNC = '/scormitems/syncFromMobile';
const STATES = '/scormitems/putUserScormState';
const LOCATION = 'cmi.core.lesson_location';
const TOTAL = 'cmi.core.total_time';
const QUESTION = 'cmi.interactions.0';

const sandbox = startTestSandbox();
// The failures that the tests provoke are logged as warnings, which would clutter the output.
beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());
// Also undoes the spies made inside a test, but not fake timers: a test that uses them has to
// switch back itself.
afterEach(() => jest.restoreAllMocks());

/**
 * By default the item holds unsent values: location 2 and one minute of total time. Tests that
 * need an item with nothing to send pass `{}`.
 */
const startDownloaded = async (offlineData: ScormData = { [LOCATION]: '2', [TOTAL]: '0:01:00' }) => {
  const app = await startSignedIn();
  const { dispatch, getState } = app.store;
  const pending = { state: 'pending', date: '2026-01-01 10:00:00' };
  // The step needs a state on the server before its results can be synchronised. The test that
  // stores the id 5 instead shows the other case: the download is dropped.
  await app.run(() => api.post(`/userstepstates/UniqueUSS/${STEP}`, pending)).result;
  await files.makeDirectory(SCORM_DIRECTORY);
  dispatch(
    storeStep(STEP, { prev: null, next: null }, { kind: 'scorm', idtraining: TRAINING, href: 'a.html' }),
  );
  dispatch(storeStepOffline(STEP, 'terminated'));
  dispatch(actions.storeScormData(STEP, STATE_ID, {}));
  dispatch(actions.storeOfflineData(STEP, offlineData));
  return {
    ...app,
    dispatch,
    item: () => getState().scorm.items[STEP],
    queue: () => getState().offlineQueue.queue,
    // Carries no values itself: the synchronisation sends what the item holds when it runs.
    save: () => dispatch(actions.saveOfflineProgress(undefined, TRAINING, STEP)),
    /** A round trip, in which a response could arrive. */
    settle: () => app.run(() => api.get('/notifications/getCurrentUserNotifications')).result,
    // Stores the connection state before the signal that goes with it. Calling it with `true`
    // while already online is useful too, since goOnline sets the queue going again.
    setOnline(isOnline: boolean) {
      dispatch(storeConnectionState(isOnline));
      dispatch(isOnline ? goOnline() : goOffline());
    },
  };
};

/**
 * Returns the sandbox's own record rather than a copy: tests write to it to imitate progress made
 * elsewhere, and call it again to see what was stored.
 */
const serverValues = () => sandbox.control.scormValues('learner', STEP);

describe('the synchronisation request', () => {
  // The state id is arbitrary here, because the expectations look only at the times, the
  // interactions and the remaining values.
  const infoOf = (offlineData: ScormData, data: ScormData = {}) =>
    formatOfflineInfo({ userstepstateId: 1, data, offlineData, offlineUIs: [] });

  // The time sent is the offline total minus the total already known: 10:30 minus 5:00 is 330 s,
  // or 330,000 ms, and one hour minus 30 minutes is 1800 s, or 180,000 hundredths. A total that
  // went down gives 0 instead of a negative time, and without an offline total the unit is empty
  // as well. The total itself must not be sent among the other values.
  it.each([
    [{ [TOTAL]: '0:10:30' }, { [TOTAL]: '0:05:00' }, { duration: 330_000, unit: 'millisec' }],
    [{ 'cmi.total_time': 'PT1H' }, { 'cmi.total_time': 'PT30M' }, { duration: 180_000, unit: 'centisec' }],
    [{ 'cmi.total_time': 'PT1M' }, { 'cmi.total_time': 'PT2M' }, { duration: 0, unit: 'centisec' }],
    [{}, { [TOTAL]: '0:05:00' }, { duration: 0, unit: '' }],
  ])('sends the time that %j adds to %j', (offlineData, data, timeSpent) => {
    expect(infoOf(offlineData, data)).toMatchObject({ timeSpent, offlineData: {} });
  });

  // The numbers are compared as numbers: sorted as text, 10 would come before 2. Keys after the
  // number stay whole, as in `objectives.0.id`. The count and the session time must show up
  // neither as an interaction nor among the other values.
  it('groups the interactions by rising number', () => {
    const { interactions, offlineData } = infoOf({
      'cmi.interactions.10.id': 'b',
      'cmi.interactions.2.id': 'a',
      'cmi.interactions.2.objectives.0.id': 'o',
      'cmi.interactions._count': '11',
      'cmi.session_time': 'PT1S',
      'cmi.location': '3',
    });
    expect(offlineData).toEqual({ 'cmi.location': '3' });
    expect(interactions).toEqual([
      [
        { key: 'id', val: 'a' },
        { key: 'objectives.0.id', val: 'o' },
      ],
      [{ key: 'id', val: 'b' }],
    ]);
  });
});

describe('offline progress', () => {
  it('queues one synchronisation, and keeps it until the server has a verdict', async () => {
    const notify = jest.spyOn(NotificationService, 'createAndDisplayNotification').mockResolvedValue();
    const { item, queue, save, setOnline } = await startDownloaded();
    sandbox.control.sendListsAsObjects();
    setOnline(false);
    save();
    // The second save finds the item already queued, so it adds no entry.
    save();
    expect(queue()).toHaveLength(1);

    // A 503 is no verdict, so the entry and the queued flag have to survive it.
    sandbox.control.disturb({ path: SYNC, reply: new Reply('{}', 'application/json', 503) });
    setOnline(true);
    await waitFor(() => expect(item()).toMatchObject({ isSyncing: false, isQueued: true }));
    expect(queue()).toHaveLength(1);

    // A body of `null` arrives without an error but says nothing about the values, so it must be
    // treated like the failure before it.
    sandbox.control.disturb({ path: SYNC, reply: new Reply('null', 'application/json') });
    setOnline(true);
    // The flags look the same after the first try, so only the number of requests shows that the
    // second one has run.
    await waitFor(() => expect(sandbox.control.requests(SYNC)).toHaveLength(2));
    await waitFor(() => expect(item()).toMatchObject({ isSyncing: false, isQueued: true }));

    // Nothing is disturbed this time: the values move from `offlineData` to `data`, and the entry
    // goes.
    setOnline(true);
    await waitFor(() => expect(queue()).toHaveLength(0));
    expect(item()).toMatchObject({ data: { [LOCATION]: '2' }, isQueued: false, isSyncing: false });
    expect(item()?.offlineData).toEqual({});
    // The third argument of the notification call is its data.
    expect(notify.mock.calls[0]?.[2]).toMatchObject({ type: 'scorm_sync', trainingId: TRAINING });
  });

  // A body of `false` is a verdict, unlike `null`. The entry leaves the queue after one request,
  // yet the learner's values stay in the item and can go out with a later save.
  it('keeps values that the server refuses, and ends the try', async () => {
    const { item, queue, save } = await startDownloaded();
    sandbox.control.disturb({ path: SYNC, reply: new Reply('false', 'application/json') });
    save();
    await waitFor(() => expect(sandbox.control.requests(SYNC)).toHaveLength(1), { timeout: 5000 });
    await waitFor(() => expect(item()).toMatchObject({ isSyncing: false, isQueued: false }));
    expect(queue()).toEqual([]);
    expect(item()?.offlineData).toMatchObject({ [LOCATION]: '2' });
  });

  // Plays on while a request is under way. The first request must carry the values as they were at
  // the save, and the second only what came afterwards, although both concern the same
  // interaction.
  it('sends what the package wrote during a synchronisation in another one', async () => {
    const { dispatch, item, save } = await startDownloaded();
    const answer = (result: string) =>
      dispatch(actions.storeOfflineData(STEP, { [`${QUESTION}.id`]: 'q', [`${QUESTION}.result`]: result }));
    const interactionsWith = (val: string) => [
      [
        { key: 'id', val: 'q' },
        { key: 'result', val },
      ],
    ];
    answer('wrong');
    dispatch(actions.storeOfflineUI(STEP, { state: 'incomplete' }));
    // The same UI state twice in a row must reach the server once.
    dispatch(actions.storeOfflineUI(STEP, { state: 'incomplete' }));
    save();
    // There is no wait since the save, so the answer cannot have arrived yet; still, these writes
    // must not leak into the first request.
    answer('correct');
    dispatch(actions.storeOfflineData(STEP, { [TOTAL]: '0:01:30' }));
    dispatch(actions.storeOfflineUI(STEP, { state: 'passed' }));

    // This total can only come from the second answer, as the first request was sent with one
    // minute.
    await waitFor(() => expect(item()?.data[TOTAL]).toBe('00:01:30.00'));
    const unit = 'millisec';
    // The durations are 1:00 minus nothing, or 60,000 ms, and then 1:30 minus the minute already
    // stored, or 30,000 ms. They arrive as text. The second body has no `offlineData`, because the
    // location was delivered by the first and has not changed since.
    expect(sandbox.control.requests(SYNC).map(({ body }) => body)).toEqual([
      {
        offlineData: { [LOCATION]: '2' },
        offlineUIs: [{ state: 'incomplete' }],
        timeSpent: { duration: '60000', unit },
        interactions: interactionsWith('wrong'),
      },
      {
        offlineUIs: [{ state: 'passed' }],
        timeSpent: { duration: '30000', unit },
        interactions: interactionsWith('correct'),
      },
    ]);
    expect(item()?.offlineData).toEqual({});
  });

  // The refusal names the state as gone, so storeVerdict drops the download, and with it the item
  // and the download state of the step.
  it('drops a download whose state the server no longer knows, and then sends nothing', async () => {
    const { dispatch, item, queue, save, store } = await startDownloaded();
    // Gives the item a state id that the sandbox does not know, while its offline values stay
    // ready to be sent.
    dispatch(actions.storeScormData(STEP, 5, {}));
    save();
    await waitFor(() => expect(item()).toBeUndefined());
    expect(store.getState().steps.items[STEP]?.downloadState).toBeUndefined();
    // This save still puts an entry in the queue, but syncSaga finds no item and returns before it
    // posts. Hence the queue empties while the count of requests stays at one.
    save();
    await waitFor(() => expect(queue()).toHaveLength(0));
    expect(sandbox.control.requests(SYNC)).toHaveLength(1);
  });

  it('recovers at start an item whose synchronisation was lost', async () => {
    const { dispatch, setOnline } = await startDownloaded();
    // Marks the item as queued with no entry behind it. Taken at its word, this flag would make
    // requestSync skip the item for good; recoverItemsSaga has to correct it from the queue first.
    dispatch(actions.storeScormItemQueuedState(STEP, true));
    dispatch(actions.resetProgressScormSync());
    // The recovery waits for the first signal about the connection, which this sends.
    setOnline(true);
    await waitFor(() => expect(serverValues()[LOCATION]).toBe('2'));
  });

  // Three actions that could replace or remove the item must leave it as it was, because it holds
  // results that the server has not seen.
  it('survives a new download, a removal of all downloads and an online save', async () => {
    const { dispatch, item, sent } = await startDownloaded();
    const before = item();
    // The state id is the same but comes as text, and must not pass for a different one.
    dispatch(actions.storeScormData(STEP, String(STATE_ID), { [LOCATION]: '0' }));
    dispatch(actions.resetScorm());
    dispatch(actions.saveOnlineProgress(undefined, TRAINING, STEP, 'training'));
    await waitFor(() => expect(sent({ type: 'STORE_STEPS' })).toHaveLength(1), { timeout: 10_000 });
    // With unsent values in the item, not even a request for the server's values may go out.
    expect(sandbox.control.requests('/scormdatas')).toEqual([]);
    expect(item()).toEqual(before);
  });
});

// Three downloads are present: the usual one, a second of the same training whose state the server
// does not know, and one of training 122. Opening training 110 must ask for the first two in turn
// and leave the third alone.
it('updates the downloads of a training when it is opened, one at a time', async () => {
  const { dispatch, item, sent, settle, store } = await startDownloaded({});
  const requests = () => sandbox.control.requests('/scormdatas').map(({ path }) => path.split('/').at(-1));
  const [unknown, elsewhere] = [11002, 12202];
  for (const [stepId, idtraining] of [
    [unknown, TRAINING],
    [elsewhere, 122],
  ] as const) {
    dispatch(storeStep(stepId, { prev: null, next: null }, { kind: 'scorm', idtraining }));
    dispatch(storeStepOffline(stepId, 'terminated'));
    dispatch(actions.storeScormData(stepId, 1, {}));
  }
  serverValues()[LOCATION] = '5';
  const release = sandbox.control.hold({ path: '/scormdatas' });
  dispatch(fetchTraining(TRAINING));
  await waitFor(() => expect(requests()).toEqual([String(STEP)]));
  // The first response is still held. A round trip gives a second request the chance to arrive, so
  // that its absence means something.
  await settle();
  expect(requests()).toHaveLength(1);

  release();
  // The loop goes on after the release: the unknown state leads to the removal of that download,
  // and the first item has taken over location 5.
  await waitFor(() => expect(store.getState().scorm.items[unknown]).toBeUndefined());
  expect(item()?.data).toEqual({ [LOCATION]: '5' });

  // A silent refresh stores the training a second time but must not update the downloads again, so
  // the list of requests stays as it was.
  dispatch(refreshTraining(TRAINING, { silent: true }));
  await waitFor(() => expect(sent(storeTraining)).toHaveLength(2));
  await settle();
  expect(requests()).toEqual([STEP, unknown].map(String));
});

// When one player replaces another, the new server starts before the old player is gone. The late
// stop of the old one must find its own server by step and spare the one now in use.
it('lets the player that is leaving stop only its own server', async () => {
  const { dispatch, store } = await startDownloaded({});
  const stops = [jest.fn(async () => {}), jest.fn(async () => {})];
  const start = jest.spyOn(staticServer, 'start');
  for (const [index, stop] of stops.entries()) {
    // Each start gets its own address and stop function, so that the test can tell which of the
    // two servers was stopped.
    start.mockResolvedValueOnce({ url: `server-${index}`, stop });
    dispatch(actions.setupServer(STEP + index));
    await waitFor(() => expect(store.getState().scorm.serverUrl).toBe(`server-${index}`));
  }
  dispatch(actions.stopServer(STEP));
  await waitFor(() => expect(stops.map(({ mock }) => mock.calls.length)).toEqual([1, 0]));
  // Ends the second one as well, so that the test leaves no server set up.
  dispatch(actions.stopServer(STEP + 1));
});

// The download succeeds and leaves an archive, then unpacking creates a folder and fails halfway.
// The import has to report false and remove both; the listing at the end would show either of
// them.
it('leaves no files when the disk is full', async () => {
  await files.remove(SCORM_DIRECTORY);
  jest.spyOn(files, 'download').mockImplementation(async (_url, uri) => {
    await files.writeText(uri, 'archive');
    return { status: 200, headers: {} };
  });
  jest.spyOn(zip, 'unzip').mockImplementation(async () => {
    await files.makeDirectory(`${SCORM_DIRECTORY}/${STEP}/media`);
    throw new Error('No space left on device');
  });
  expect(await importScormZip(STEP, 'https://example.com/content.zip')).toBe(false);
  expect(await files.list(SCORM_DIRECTORY)).toEqual([]);
});

describe('online play', () => {
  // Besides broken JSON, these lack the content or the message, or have a state id that is not a
  // whole number. A message like this must give undefined rather than throw.
  it.each([
    'not JSON',
    '{"type":"data"}',
    '{"type":"data","obj":{"topic":"t"}}',
    '{"type":"ui","obj":{"userstepstateId":"1/../../users","data":{}}}',
    '{"type":"ui","obj":{"userstepstateId":1.5,"data":{}}}',
  ])('ignores the message %s', text => {
    expect(readOnlineMessage(text, STEP)).toBeUndefined();
  });

  it('ignores an offline message without content', () => {
    expect(readOfflineMessage('{"type":"data"}', STEP)).toBeUndefined();
  });

  // Unless it is encoded, `a&score=100` would be read as a state `a` and a separate score. The
  // page gave neither success nor score, so these arrive as an empty text and as `null` in text
  // form.
  it("encodes the page's values, and fills in those it lacks", async () => {
    const { dispatch, sent } = await startDownloaded({});
    dispatch(actions.sendOnlineUI(STATE_ID, { state: 'a&score=100' }, STEP));
    await waitFor(() => expect(sent(actions.scormUIOnlineSuccess)).toHaveLength(1));
    const [request] = sandbox.control.requests(STATES);
    expect(request?.body).toEqual({ scormtype: '12', state: 'a&score=100', success: '', score: 'null' });
  });

  // Six reports hold two different results, `incomplete` and `completed`. All six must be sent,
  // but the training is fetched only when the result changes, which makes two requests instead of
  // six.
  it('refreshes the training while the page is open, once for each new result', async () => {
    const { run, store } = await startSignedIn();
    const [stepId, stateId] = [11002, 70011002];
    await run(() => fetchAndStoreStep(TRAINING, stepId)).result;
    const reports = ['incomplete', 'incomplete', 'incomplete', 'completed', 'completed', 'completed'];
    for (const state of reports) store.dispatch(actions.sendOnlineUI(stateId, { state }, stepId));
    await waitFor(() => expect(sandbox.control.requests(STATES)).toHaveLength(reports.length));
    await waitFor(() => expect(store.getState().steps.items[stepId]?.status).toBe('success'));
    expect(sandbox.control.requests('/trainings/Training/getTrainingViewDetails/')).toHaveLength(2);
  });

  // Only the newest report of a kind counts for a step, since it replaces the older ones; a report
  // of another step must not be replaced by it. After the outage this leaves one state and two
  // messages, one for each step.
  it("keeps each step's newest reports through a long outage, and then updates the download", async () => {
    const { dispatch, setOnline, item, queue, sent } = await startDownloaded({});
    serverValues()[LOCATION] = '5';
    setOnline(false);
    // Installed before the reports are dispatched, so that the pauses between tries run on the
    // fake clock and a minute passes at once.
    jest.useFakeTimers();
    // Rejecting in `fetch` itself keeps the failed tries away from the sandbox, whose list then
    // holds only what was sent after the outage.
    const fetch = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
    for (const state of ['incomplete', 'completed']) {
      dispatch(actions.sendOnlineUI(STATE_ID, { state }, STEP));
      dispatch(actions.sendOnlineData(TOPIC, JSON.stringify({ state }), STEP));
    }
    dispatch(actions.sendOnlineData(TOPIC, '{}', STEP + 1));
    await jest.advanceTimersByTimeAsync(60_000);
    fetch.mockRestore();
    jest.useRealTimers();

    setOnline(true);
    await waitFor(() => expect(queue()).toEqual([]));
    expect(sandbox.control.requests(STATES)).toMatchObject([{ body: { state: 'completed' } }]);
    const messages = sandbox.control.requests('/topics').map(({ body }) => Object(body).Message);
    expect(messages).toEqual(['{"state":"completed"}', '{}']);
    expect(item()?.data).toEqual({ [LOCATION]: '5' });
    // The download is updated once the reports are through, and once is enough for all of them.
    expect(sent({ type: 'STORE_STEPS' })).toHaveLength(1);
  });

  it('updates the download before the player closes, and tries again if that fails', async () => {
    const { dispatch, item, sent } = await startDownloaded({});
    serverValues()[LOCATION] = '5';
    // Three failures in a row: the update has to be tried again until it succeeds.
    sandbox.control.disturb({ path: '/scormdatas', drop: true, times: 3 });
    for (const message of ['{"a":1}', '{"a":2}']) dispatch(actions.sendOnlineData(TOPIC, message, STEP));
    // This runs at each poll of `waitFor`, so the signal is repeated until the values have
    // arrived; a single goOnline would be used up by a failure.
    const update = () => {
      dispatch(goOnline());
      expect(item()?.data).toEqual({ [LOCATION]: '5' });
    };
    await waitFor(update, { timeout: 5000 });
    // Two messages and several tries, yet the update itself was asked for only once.
    expect(sent(actions.refreshScormDownload)).toHaveLength(1);
  });

  // The first try of the message fails, and goOnline sends it again. The update that follows is
  // held back, and the queue must be empty all the same: otherwise a slow download would block the
  // results of other steps.
  it('does not let the queue wait for that update', async () => {
    const { dispatch, queue } = await startDownloaded({});
    const release = sandbox.control.hold({ path: '/scormdatas' });
    sandbox.control.disturb({ path: '/topics', drop: true });
    dispatch(actions.sendOnlineData(TOPIC, '{}', STEP));
    await waitFor(() => expect(sandbox.control.requests('/topics')).toHaveLength(1));
    dispatch(goOnline());
    await waitFor(() => expect(sandbox.control.requests('/scormdatas')).toHaveLength(1), { timeout: 5000 });
    expect(queue()).toEqual([]);
    release();
  });

  // Two dangers are covered: values changing under a player that is using them, and an old
  // response that overwrites a newer one.
  it('updates the download neither under an open offline player nor with a late response', async () => {
    const { dispatch, item, settle } = await startDownloaded({});
    const refresh = () => dispatch(actions.refreshScormDownload(STEP));
    // With `isProcessed` the sandbox prepares the response before it holds it, so this one still
    // lacks the location set below. It catches only the first request; the later one is answered
    // at once.
    const release = sandbox.control.hold({ path: '/scormdatas', isProcessed: true });
    refresh();
    await waitFor(() => expect(sandbox.control.requests('/scormdatas')).toHaveLength(1));
    serverValues()[LOCATION] = '5';
    // An open offline player makes the next refresh do nothing, so the data stays empty although
    // the server has location 5.
    dispatch(actions.setupServer(STEP));
    refresh();
    await settle();
    expect(item()?.data).toEqual({});

    dispatch(actions.stopServer(STEP));
    refresh();
    await waitFor(() => expect(item()?.data).toEqual({ [LOCATION]: '5' }));
    // The first response arrives last and carries the older, empty values. It must be ignored.
    release();
    await settle();
    expect(item()?.data).toEqual({ [LOCATION]: '5' });
  });

  // The held response was prepared before location 3 was synchronised. Stored on arrival, it would
  // take the learner back to an empty location until the next update.
  it('does not undo a synchronisation with a late response', async () => {
    const { dispatch, item, save, settle } = await startDownloaded({});
    const release = sandbox.control.hold({ path: '/scormdatas', isProcessed: true });
    dispatch(actions.refreshScormDownload(STEP));
    await waitFor(() => expect(sandbox.control.requests('/scormdatas')).toHaveLength(1));
    dispatch(actions.storeOfflineData(STEP, { [LOCATION]: '3' }));
    save();
    await waitFor(() => expect(item()?.data).toEqual({ [LOCATION]: '3' }), { timeout: 5000 });
    release();
    await settle();
    await settle();
    expect(item()?.data).toEqual({ [LOCATION]: '3' });
  });

  // Here the offline value is written after the request but before its response. The update may
  // replace the server's values, but not those still to be sent.
  it('keeps what is played offline while the download is updated', async () => {
    const { dispatch, item, settle } = await startDownloaded({});
    const release = sandbox.control.hold({ path: '/scormdatas' });
    dispatch(actions.refreshScormDownload(STEP));
    await waitFor(() => expect(sandbox.control.requests('/scormdatas')).toHaveLength(1));
    dispatch(actions.storeOfflineData(STEP, { [LOCATION]: '3' }));
    release();
    await settle();
    expect(item()?.offlineData).toEqual({ [LOCATION]: '3' });
  });

  // The last column is the number of requests expected. A lost connection and a blank body decide
  // nothing, so a second try follows; a 404 is a refusal, and repeating it would change nothing.
  // In all three cases the queue ends empty.
  it.each([
    ['a failure', { drop: true }, 2],
    ['a blank response', { reply: new Reply('', 'application/json') }, 2],
    ['a refusal', { reply: new Reply('{}', 'application/json', 404) }, 1],
  ])('after %s in response to a state, tries again only if that may help', async (_case, fault, tries) => {
    const { dispatch, queue } = await startDownloaded({});
    sandbox.control.disturb({ path: STATES, ...fault });
    dispatch(actions.sendOnlineUI(STATE_ID, { state: 'completed' }, STEP));
    await waitFor(() => expect(queue()).toEqual([]), { timeout: 5000 });
    expect(sandbox.control.requests(STATES)).toHaveLength(tries);
  });

  it('sends one state at a time, and the newest again at the next start if the app is killed', async () => {
    const killed = await startDownloaded({});
    const release = sandbox.control.hold({ path: STATES, drop: true });
    killed.dispatch(actions.sendOnlineUI(STATE_ID, { state: 'incomplete' }, STEP));
    killed.dispatch(actions.sendOnlineUI(STATE_ID, { state: 'completed' }, STEP));
    // The first state is held, so a single request shows that the second waits for it instead of
    // overtaking it.
    await waitFor(() => expect(sandbox.control.requests(STATES)).toHaveLength(1));
    // A copy of the queue at this moment stands for what the killed app had saved.
    const { offlineQueue } = killed.store.getState();

    const { store } = await startSignedIn();
    release();
    store.dispatch(storeRestored({ offlineQueue }));
    store.dispatch(goOnline());
    await waitFor(() => expect(store.getState().offlineQueue.queue).toEqual([]));
    // The first request belongs to the killed app. After the restart only `completed` may follow:
    // sending `incomplete` again would be pointless, or even set the step back.
    expect(sandbox.control.requests(STATES).slice(1)).toMatchObject([{ body: { state: 'completed' } }]);
  });

  // The page reads its values from the server when it opens, so it must not be ready before the
  // queued report has arrived. With two failures that takes three requests, and the queue is read
  // at the very moment the page becomes ready.
  it.each([
    ['state', STATES, actions.sendOnlineUI(STATE_ID, { state: 'completed' }, STEP)],
    ['values', '/topics', actions.sendOnlineData(TOPIC, '{}', STEP)],
  ])("sends the last visit's queued %s before it opens the page again", async (_kind, path, report) => {
    const { dispatch, queue } = await startDownloaded({});
    sandbox.control.disturb({ path, drop: true, times: 2 });
    dispatch(report);
    await waitFor(() => expect(sandbox.control.requests(path)).toHaveLength(1));
    const queueOnOpening = new Promise(resolve => {
      dispatch(actions.setupOnlineScorm(STEP, { onReady: () => resolve(queue()) }));
    });
    expect(await queueOnOpening).toEqual([]);
    expect(sandbox.control.requests(path)).toHaveLength(3);
  });

  describe('with offline play of the same step', () => {
    const failure = () => new Reply('', 'application/json', 503);
    // Lists the requests to both services in the order of arrival. A match holds just the matched
    // word and no match gives an empty list, so other requests vanish from the result.
    const requests = () =>
      sandbox.control.requests('/').flatMap(({ path }) => /topics|syncFromMobile/.exec(path) ?? []);

    /** A message that the topic's consumer stores. */
    const openOnline = async (token: string | null, values: ScormData) => {
      const origin = String(settings.topicServiceUrl).replace('/topics', '');
      const page = await fetch(`${origin}/front/Mobile/scorm/${TRAINING}/${STEP}?token=${token}`);
      const visit = /"visit":"([^"]+)"/.exec(await page.text())?.[1];
      return JSON.stringify({ visit, sequence: 1, values });
    };

    // The online values are older, so they have to be stored first. In the opposite order,
    // location 1 would overwrite the 2 that was reached offline.
    it('has queued values stored before it sends the newer ones, and sends each once', async () => {
      const { dispatch, item, queue, save, store } = await startDownloaded();
      const values = { [LOCATION]: '1', 'cmi.suspend_data': 'online' };
      const message = await openOnline(store.getState().authentication.accessToken, values);
      sandbox.control.disturb({ path: '/topics', reply: failure() });
      dispatch(actions.sendOnlineData(TOPIC, message, STEP));
      await waitFor(() => expect(requests()).toHaveLength(1));

      const release = sandbox.control.hold({ path: '/topics' });
      save();
      await waitFor(() => expect(requests()).toHaveLength(2));
      // The queue gets going while the synchronisation is already publishing the same entry; this
      // must not lead to a third message.
      dispatch(goOnline());
      release();
      await waitFor(() => expect(queue()).toEqual([]), { timeout: 5000 });
      expect(requests()).toEqual(['topics', 'topics', 'syncFromMobile']);
      // The suspend data exists only in the online values and the location comes from the offline
      // ones, so both requests must have been stored, in this order.
      expect(item()?.data).toMatchObject({ ...values, [LOCATION]: '2' });
    });

    it('has the values of a slow report stored before it opens the page again', async () => {
      const { dispatch, store } = await startDownloaded({});
      const message = await openOnline(store.getState().authentication.accessToken, { [LOCATION]: '5' });
      // Renews the credentials, which the sandbox forgets between tests.
      await publish(TOPIC, '{}').catch(() => {});
      const release = sandbox.control.hold({ path: '/topics' });
      dispatch(actions.sendOnlineData(TOPIC, message, STEP));
      // Reads the location at the moment the page becomes ready. If it did not wait for the held
      // report, the 5 would not be there yet.
      const location = new Promise(resolve => {
        dispatch(actions.setupOnlineScorm(STEP, { onReady: () => resolve(serverValues()[LOCATION]) }));
      });
      release();
      expect(await location).toBe('5');
    });

    // The topic stays silent, so the entry runs into the limit of 5000 ms, well within the 8000 ms
    // that are skipped. The synchronisation then goes ahead, and its success removes the older
    // values, which would otherwise overwrite the newer ones later.
    it('drops queued values for the newer ones if only the topic never responds', async () => {
      const { dispatch, queue, save } = await startDownloaded();
      const release = sandbox.control.hold({ path: '/topics' });
      dispatch(actions.sendOnlineData(TOPIC, '{}', STEP));
      await waitFor(() => expect(requests()).toHaveLength(1));
      jest.useFakeTimers();
      save();
      await jest.advanceTimersByTimeAsync(8000);
      jest.useRealTimers();
      await waitFor(() => expect(queue()).toEqual([]));
      expect(requests()).toEqual(['topics', 'syncFromMobile']);
      release();
    });

    // One failure comes from the report itself and one from the synchronisation that sends it
    // again. The third try succeeds within the time limit, so the values are delivered rather than
    // dropped.
    it('does not drop queued values after a single failure', async () => {
      const { dispatch, queue, save } = await startDownloaded();
      sandbox.control.disturb({ path: '/topics', reply: failure(), times: 2 });
      dispatch(actions.sendOnlineData(TOPIC, '{}', STEP));
      await waitFor(() => expect(requests()).toHaveLength(1));
      save();
      await waitFor(() => expect(queue()).toEqual([]), { timeout: 5000 });
      expect(requests()).toEqual(['topics', 'topics', 'topics', 'syncFromMobile']);
    });

    // Here the synchronisation was queued first. When it is tried again, sendOlderValues meets its
    // own entry before the message and stops there, so the newer message is not pulled ahead.
    it('sends queued values after the older ones', async () => {
      const { dispatch, queue, save } = await startDownloaded();
      for (const path of [SYNC, '/topics']) sandbox.control.disturb({ path, reply: failure() });
      save();
      await waitFor(() => expect(requests()).toHaveLength(1));
      dispatch(actions.sendOnlineData(TOPIC, '{}', STEP));
      await waitFor(() => expect(queue()).toEqual([]), { timeout: 5000 });
      expect(requests()).toEqual(['syncFromMobile', 'topics', 'syncFromMobile', 'topics']);
    });
  });

  // A web page is what a network's own login or block page looks like, so it is no verdict and the
  // message is sent again. The error with status 400 comes from the service itself and ends the
  // matter after one request.
  it.each([
    ['a web page', new Reply('<html>', 'text/html'), 2],
    ['a refusal', new Reply('<Error><Code>InvalidParameter</Code></Error>', 'text/xml', 400), 1],
  ])(
    'after %s from the topic service, publishes again only if that may help',
    async (_case, reply, tries) => {
      const { dispatch, queue } = await startDownloaded({});
      sandbox.control.disturb({ path: '/topics', reply });
      dispatch(actions.sendOnlineData(TOPIC, '{}', STEP));
      await waitFor(() => expect(queue()).toEqual([]), { timeout: 5000 });
      expect(sandbox.control.requests('/topics')).toHaveLength(tries);
    },
  );

  describe('after offline play', () => {
    const open = (dispatch: (action: ReturnType<typeof actions.setupOnlineScorm>) => unknown) => {
      // Returns the server's location at the time of the call. A return value of 2 thus proves
      // that the offline results were stored before the page became ready.
      const onReady = jest.fn(() => serverValues()[LOCATION]);
      dispatch(actions.setupOnlineScorm(STEP, { onReady }));
      return onReady;
    };

    it("does not wait for the step's session-time pings", async () => {
      const { dispatch, save, setOnline } = await startDownloaded();
      const release = sandbox.control.hold({ path: '/collector' });
      setOnline(false);
      // The ping is queued ahead of the synchronisation and belongs to the same step, yet it does
      // not affect the values the page reads. Its request is held, so waiting for it would keep
      // the page closed.
      dispatch({ type: PING_TYPE, payload: { stepId: STEP }, meta: { queueIfOffline: true } });
      save();
      setOnline(true);
      const onReady = open(dispatch);
      await waitFor(() => expect(onReady).toHaveReturnedWith('2'));
      release();
    });

    // Five results of other steps are in the queue as well, and the last of them never gets its
    // answer during the test. The page can become ready only if the synchronisation is repeated
    // without waiting for the whole queue.
    it("tries a failed synchronisation again before all of the other steps' results", async () => {
      const { dispatch, save, setOnline } = await startDownloaded();
      dispatch(storeRestored({ tracking: { openStepId: STEP } }));
      setOnline(false);
      save();
      for (const stepId of [10401, 10601, 11101, 11102, 10801])
        dispatch(sendUserstepstate(stepId, 'text', TRAINING));
      sandbox.control.disturb({ path: SYNC, drop: true, times: 2 });
      const release = sandbox.control.hold({ path: '/userstepstates/UniqueUSS/10801' });
      setOnline(true);
      const onReady = open(dispatch);
      await waitFor(() => expect(onReady).toHaveReturnedWith('2'));
      release();
    });

    it('waits for a slow synchronisation, and for its retry', async () => {
      const { dispatch, item, save } = await startDownloaded();
      const release = sandbox.control.hold({ path: SYNC, drop: true });
      save();
      await waitFor(() => expect(sandbox.control.requests(SYNC)).toHaveLength(1));
      jest.useFakeTimers();
      const onReady = open(dispatch);
      // Nineteen seconds without an answer must not make the page give up waiting and open with
      // old values.
      await jest.advanceTimersByTimeAsync(19_000);
      release();
      // The released request is dropped, which ends the first try without a verdict. The item is
      // no longer syncing, but its results are still not on the server.
      await until(() => !item()?.isSyncing);
      await jest.advanceTimersByTimeAsync(1500);
      // A failed try must not count as the end of the wait; the page opens only after the retry
      // that follows the pause.
      expect(onReady).not.toHaveBeenCalled();
      await jest.advanceTimersByTimeAsync(1000);
      jest.useRealTimers();
      await waitFor(() => expect(onReady).toHaveReturnedWith('2'));
    });
  });

  // The page is still waiting for the held message when the learner goes back. Leaving must not
  // depend on that wait.
  it('can be left at once while its page waits for earlier values', async () => {
    const { store, open, currentRoute } = renderNavigator(await startSignedIn());
    const release = sandbox.control.hold({ path: '/topics' });
    store.dispatch(actions.sendOnlineData(TOPIC, '{}', STEP));
    await open('Step', { trainingId: TRAINING, stepId: STEP, stepType: 'scorm' });
    await waitFor(() => expect(store.getState().flags.STEP_LOADING).toBe(false));
    await act(async () => NavigationService.goBack());
    expect(currentRoute()?.name).not.toBe('Step');
    release();
  });

  it('leaves the player at the fifth failed report since the last success, once', async () => {
    const goBack = jest.spyOn(NavigationService, 'goBack').mockImplementation();
    const toast = jest.spyOn(ToastService, 'showError');
    const { dispatch } = await startDownloaded({});
    dispatch(actions.setupOnlineScorm(STEP));
    // Notes after each report how often the player has been left, so the result shows exactly at
    // which one it happens.
    const report = (result: () => Action, times: number) =>
      Array.from({ length: times }, () => {
        dispatch(result());
        return goBack.mock.calls.length;
      });
    expect(report(actions.scormUIOnlineError, 4)).toEqual([0, 0, 0, 0]);
    expect(report(actions.scormUIOnlineSuccess, 1)).toEqual([0]);
    // The success set the count back, so the four errors before it no longer matter. The fifth new
    // error leaves the player, and the next five must neither leave again nor show a second
    // message.
    expect(report(actions.scormUIOnlineError, 10)).toEqual([0, 0, 0, 0, 1, 1, 1, 1, 1, 1]);
    expect(toast.mock.calls).toEqual([['No Internet connection']]);
  });
});
