import { waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import { NavigationService } from '#/core/navigation/NavigationService';
import { Analytics } from '#/core/services/Analytics';
import { ToastService } from '#/core/services/ToastService';
import { storeConnectionState } from '#/core/store/connection';
import type { FlagName } from '#/core/store/flags';
import { goOnline } from '#/core/store/offlineQueue';
import * as learning from '#/modules/learning';

import { Reply } from '../../../../sandbox/http/reply';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { FLAGS, getProgressFlags, getResultsFlags } from '../constants';
import { updateTrainingViewDetails } from './training';

const DETAILS = '/trainings/Training/getTrainingViewDetails';
const RESULTS = '/trainings/mobile/getTrainingSubscriptionResults';
const END = '/trainingsubscriptions/checkIfEndedTrainingV5';

const sandbox = startTestSandbox();
const requests = (path: string) => sandbox.control.requests(path).length;

const start = async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const app = await startSignedIn();
  const { dispatch, getState } = app.store;
  const flag = (name: FlagName) => getState().flags[name];
  return {
    dispatch,
    getState,
    flag,
    toast: jest.spyOn(ToastService, 'showError'),
    load: (trainingId: number) => app.run(() => updateTrainingViewDetails(trainingId)).result,
    post: (...request: Parameters<typeof api.post>) => app.run(() => api.post(...request)).result,
    /** Dispatches the action and waits until its flag is cleared. */
    finish: async (action: Parameters<typeof dispatch>[0], name: FlagName) => {
      dispatch(action);
      expect(flag(name)).toBe(true);
      await waitFor(() => expect(flag(name)).toBe(false));
    },
  };
};

afterEach(() => jest.restoreAllMocks());

describe('loading a training', () => {
  it('is an error offline only for a training that was never stored', async () => {
    const { dispatch, finish, flag, load } = await start();
    await load(101);
    dispatch(storeConnectionState(false));
    await finish(learning.fetchTraining(102), FLAGS.loading);
    expect(flag(FLAGS.error)).toBe(true);
    await finish(learning.fetchTraining(101), FLAGS.loading);
    expect([flag(FLAGS.error), requests(DETAILS)]).toEqual([false, 1]);
  });

  it.each([
    ['shows the stored one if the server fails', 503, false],
    ['is an error if the server refuses', 403, true],
  ])('%s', async (_case, status, isError) => {
    const { finish, flag, load } = await start();
    await load(101);
    sandbox.control.disturb({ path: DETAILS, reply: new Reply('{}', 'application/json', status) });
    await finish(learning.fetchTraining(101), FLAGS.loading);
    expect(flag(FLAGS.error)).toBe(isError);
  });

  it('keeps the details but reports an error when the results fail', async () => {
    const { finish, flag, getState } = await start();
    sandbox.control.disturb({ path: RESULTS, drop: true });
    await finish(learning.fetchTraining(106, true), FLAGS.loading);
    expect([flag(FLAGS.error), getState().trainings.items[106]?.trainingTitle]).toEqual([
      true,
      'Fire safety',
    ]);
  });

  it('ignores a late failure of the previously opened training', async () => {
    const { dispatch, finish, flag } = await start();
    const release = sandbox.control.hold({ path: `${DETAILS}/101`, drop: true });
    dispatch(learning.fetchTraining(101));
    await finish(learning.fetchTraining(102), FLAGS.loading);
    release();
    await waitFor(() => expect(console.warn).toHaveBeenCalled());
    expect(flag(FLAGS.error)).toBe(false);
  });

  it('keeps a step done whose file was handed in during a slow refresh', async () => {
    const { dispatch, getState, load } = await start();
    await load(113);
    const release = sandbox.control.hold({ path: DETAILS, isProcessed: true });
    const slow = load(113);
    await waitFor(() => expect(requests(DETAILS)).toBe(2));
    dispatch(
      learning.storeStep(11304, learning.formatNav(null), {
        kind: 'fileupload',
        description: '',
        name: '',
        url: '',
      }),
    );
    dispatch(learning.storeStepUpload(11304, 'Fitting.pdf', ''));
    release();
    await slow;
    expect(getState().steps.items[11304]?.status).toBe('success');
  });

  it('does not undo progress with a late response to an earlier request', async () => {
    const { getState, load, post } = await start();
    const statuses = () => [10202, 10203].map(id => getState().steps.items[id]?.status);
    const release = sandbox.control.hold({ path: DETAILS, isProcessed: true });
    const slow = load(102);
    await waitFor(() => expect(requests(DETAILS)).toBe(1));
    await post('/userstepstates/UniqueUSS/10202', { state: 'success', date: '2026-03-02 09:00:00' });
    await load(102);
    expect(statuses()).toEqual(['success', 'notstarted']);

    release();
    await slow;
    expect(statuses()).toEqual(['success', 'notstarted']);
  });
});

describe('a silent refresh', () => {
  const refresh = (trainingId: number) => learning.refreshTraining(trainingId, { silent: true });

  it('is repeated until the server has answered, and not after a refusal', async () => {
    const { dispatch, getState } = await start();
    sandbox.control.disturb({ path: DETAILS, drop: true });
    dispatch(refresh(101));
    await waitFor(() => expect(console.warn).toHaveBeenCalledTimes(1));
    dispatch(goOnline());
    await waitFor(() => expect(getState().trainings.items[101]).toBeDefined());

    sandbox.control.disturb({ path: DETAILS, reply: new Reply('{}', 'application/json', 403) });
    dispatch(refresh(101));
    await waitFor(() => expect(console.warn).toHaveBeenCalledTimes(2));
    dispatch(goOnline());
    dispatch(refresh(102));
    await waitFor(() => expect(getState().trainings.items[102]).toBeDefined());
    expect(requests(`${DETAILS}/101`)).toBe(3);
  });

  it('waits for the connection, once per training', async () => {
    const { dispatch, getState } = await start();
    dispatch(storeConnectionState(false));
    dispatch(refresh(101));
    dispatch(refresh(101));
    dispatch(storeConnectionState(true));
    dispatch(goOnline());
    await waitFor(() => expect(getState().trainings.items[101]).toBeDefined());
    expect(requests(DETAILS)).toBe(1);
  });
});

describe('results', () => {
  it.each([
    { age: 170000, force: false, online: true, refetches: false },
    { age: 180000, force: false, online: true, refetches: true },
    { age: 0, force: true, online: true, refetches: true },
    { age: 180000, force: true, online: false, refetches: false },
  ])('refetches stored results silently: %j', async ({ age, force, online, refetches }) => {
    const { dispatch, flag, load } = await start();
    await load(101);
    dispatch(learning.storeResults(101, {}, Date.now() - age));
    dispatch(storeConnectionState(online));
    dispatch(learning.initResults(101, force));
    dispatch(storeConnectionState(true));
    await load(101);
    await waitFor(() => expect(requests(RESULTS)).toBe(Number(refetches)));
    expect(flag(getResultsFlags(101).loading)).toBeUndefined();
  });

  it('do not fall back with a late response to an earlier request', async () => {
    const { dispatch, finish, getState, load, post } = await start();
    const progress = () => getState().trainings.items[102]?.results?.progress;
    await load(102);
    await finish(learning.fetchResults(102), getResultsFlags(102).loading);
    const before = progress();
    const release = sandbox.control.hold({ path: RESULTS, isProcessed: true });
    dispatch(learning.refreshResults(102));
    await waitFor(() => expect(requests(RESULTS)).toBe(2));
    await post('/userstepstates/UniqueUSS/10202', { state: 'success', date: '2026-03-02 09:00:00' });
    await finish(learning.fetchResults(102), getResultsFlags(102).loading);
    expect(progress()).not.toBe(before);
    const newest = progress();
    release();
    await waitFor(() => expect(getState().flags[getResultsFlags(102).refreshing]).toBe(false));
    expect(progress()).toBe(newest);
  });

  it('clears the loading flag of a fetch that another one cancelled', async () => {
    const { dispatch, finish, flag } = await start();
    dispatch(learning.fetchResults(101));
    await finish(learning.fetchResults(102), getResultsFlags(102).loading);
    expect(flag(getResultsFlags(101).loading)).toBe(false);
  });
});

describe('lists', () => {
  it('marks a failed refresh as an error, without a toast', async () => {
    const { finish, flag, toast } = await start();
    const flags = getProgressFlags('completed');
    sandbox.control.disturb({ path: '/mobiles/getOnGoingtrainings', drop: true });
    await finish(learning.refreshTrainingsByProgress('completed'), flags.refreshing);
    expect(flag(flags.error)).toBe(true);
    expect(toast).not.toHaveBeenCalled();
  });

  it('keeps the progress of a training that was fetched during a slow refresh', async () => {
    const { dispatch, flag, getState, load, post } = await start();
    const { refreshing } = getProgressFlags('in_progress');
    await load(102);
    const before = getState().trainings.items[102]?.trainingProgress;
    const release = sandbox.control.hold({ path: '/mobiles/getOnGoingtrainings', isProcessed: true });
    dispatch(learning.refreshTrainingsByProgress('in_progress'));
    await waitFor(() => expect(requests('/mobiles/getOnGoingtrainings')).toBe(1));
    await post('/userstepstates/UniqueUSS/10202', { state: 'success', date: '2026-03-02 09:00:00' });
    await load(102);
    release();
    await waitFor(() => expect(flag(refreshing)).toBe(false));
    expect(getState().trainings.items[102]).toMatchObject({ statusType: 'in_progress' });
    expect(getState().trainings.items[102]?.trainingProgress).toBeGreaterThan(before ?? 100);
  });

  it('keeps the progress and the tab of a training that a later list has stored', async () => {
    const { dispatch, finish, flag, getState, load, post } = await start();
    const { refreshing } = getProgressFlags('not_started');
    const release = sandbox.control.hold({ path: '/mobiles/getOnGoingtrainings', isProcessed: true });
    dispatch(learning.refreshTrainingsByProgress('not_started'));
    await waitFor(() => expect(requests('/mobiles/getOnGoingtrainings')).toBe(1));
    await load(108);
    await post('/userstepstates/UniqueUSS/10801', { state: 'success', date: '2026-03-02 09:00:00' });
    await finish(learning.fetchTrainingsByProgress('in_progress'), getProgressFlags('in_progress').loading);
    const stored = getState().trainings.items[108];
    expect(stored).toMatchObject({ statusType: 'in_progress' });

    release();
    await waitFor(() => expect(flag(refreshing)).toBe(false));
    expect(getState().trainings.items[108]).toEqual(stored);
    expect(getState().trainings.items[109]).toMatchObject({ statusType: 'not_started' });
  });

  it('move a training that has left its tab to that of its progress, or to none', async () => {
    const { finish, getState, post } = await start();
    const { loading } = getProgressFlags('in_progress');
    const tabOf = (trainingId: number) => getState().trainings.items[trainingId]?.statusType;
    await finish(learning.fetchTrainingsByProgress('in_progress'), loading);
    expect([tabOf(114), tabOf(102)]).toEqual(['in_progress', 'in_progress']);

    await post('/userstepstates/UniqueUSS/11402', { state: 'success', date: '2026-03-02 09:00:00' });
    for (const body of ['[{ "trainingId": 114, "trainingProgress": 100 }]', '[]']) {
      const reply = new Reply(body, 'application/json');
      sandbox.control.disturb({ path: '/mobiles/getOnGoingtrainings', reply });
    }
    await finish(learning.refreshTrainingsOnBackground(), FLAGS.backgroundRefreshing);
    expect([tabOf(114), tabOf(102)]).toEqual(['in_progress', 'in_progress']);
    await finish(learning.fetchTrainingsByProgress('in_progress'), loading);
    expect([tabOf(114), tabOf(102)]).toEqual(['completed', null]);
  });

  it('are complete in a tab that was never opened before a training moved there', async () => {
    const { finish, getState, load, post } = await start();
    await finish(learning.fetchTrainingsByProgress('not_started'), getProgressFlags('not_started').loading);
    await post('/userstepstates/UniqueUSS/10801', { state: 'success', date: '2026-03-02 09:00:00' });
    // The server's list may not name the training yet.
    const reply = new Reply('[{ "trainingId": 102 }]', 'application/json');
    sandbox.control.disturb({ path: '/mobiles/getOnGoingtrainings', reply });
    await load(108);
    const listed = () => learning.tabTrainingIdsSelector(getState(), 'in_progress');
    await waitFor(() => expect(listed()).toContain(102));
    expect(listed()).toContain(108);
  });

  it('keep a training that was downloaded while a response was on its way', async () => {
    const { dispatch, flag, getState, load } = await start();
    const { loading } = getProgressFlags('in_progress');
    const reply = new Reply('[]', 'application/json');
    const release = sandbox.control.hold({ path: '/mobiles/getOnGoingtrainings', reply });
    dispatch(learning.fetchTrainingsByProgress('in_progress'));
    await load(101);
    dispatch(learning.listDownloadedTraining(101));
    expect(getState().trainings.items[101]?.statusType).toBe('in_progress');
    release();
    await waitFor(() => expect(flag(loading)).toBe(false));
    expect(getState().trainings.items[101]?.statusType).toBe('in_progress');
  });

  it('find a training that was finished on another device in its new tab', async () => {
    const { finish, getState, post } = await start();
    const { loading } = getProgressFlags('in_progress');
    await finish(learning.fetchTrainingsByProgress('in_progress'), loading);
    await post('/userstepstates/UniqueUSS/11402', { state: 'success', date: '2026-03-02 09:00:00' });
    sandbox.control.disturb({ path: '/mobiles/getOnGoingtrainings', delay: 100, times: 9 });
    await finish(learning.fetchTrainingsByProgress('in_progress'), loading);
    // Pulling again must not end the search in the other lists.
    await finish(learning.fetchTrainingsByProgress('in_progress'), loading);
    await waitFor(() => expect(getState().trainings.items[114]?.statusType).toBe('completed'));
  });

  it.each([
    ['are shown if the server fails', 503, false],
    ['do not hide a refusal', 403, true],
  ])('that are stored %s', async (_case, status, isError) => {
    const { finish, flag } = await start();
    const { loading, error } = getProgressFlags('in_progress');
    await finish(learning.fetchTrainingsByProgress('in_progress'), loading);
    const reply = new Reply('{}', 'application/json', status);
    sandbox.control.disturb({ path: '/mobiles/getOnGoingtrainings', reply });
    await finish(learning.fetchTrainingsByProgress('in_progress'), loading);
    expect(flag(error)).toBe(isError);
  });

  it('that are stored are shown while the server is silent, whose late response is still used', async () => {
    const { dispatch, finish, flag, getState, post } = await start();
    const { loading, error } = getProgressFlags('in_progress');
    await finish(learning.fetchTrainingsByProgress('in_progress'), loading);
    await post('/userstepstates/UniqueUSS/11402', { state: 'success', date: '2026-03-02 09:00:00' });
    const release = sandbox.control.hold({ path: '/mobiles/getOnGoingtrainings' });
    jest.useFakeTimers();
    dispatch(learning.fetchTrainingsByProgress('in_progress'));
    await jest.advanceTimersByTimeAsync(4000);
    expect(flag(loading)).toBe(true);
    await jest.advanceTimersByTimeAsync(2000);
    jest.useRealTimers();
    expect([flag(loading), flag(error)]).toEqual([false, false]);
    expect(getState().trainings.items[114]?.statusType).toBe('in_progress');

    release();
    await waitFor(() => expect(getState().trainings.items[114]?.statusType).toBe('completed'));
  });

  it('of a reopened tab neither wait for the earlier request nor show its failure', async () => {
    const { dispatch, finish, flag } = await start();
    const { loading, error } = getProgressFlags('completed');
    const release = sandbox.control.hold({ path: '/mobiles/getOnGoingtrainings', drop: true });
    dispatch(learning.fetchTrainingsByProgress('completed'));
    await waitFor(() => expect(requests('/mobiles/getOnGoingtrainings')).toBe(1));
    await finish(learning.fetchTrainingsByProgress('completed'), loading);

    release();
    // A round trip, in which the failure could arrive.
    await finish(learning.fetchTrainingsFilters(), FLAGS.filtersLoading);
    expect(flag(error)).toBe(false);
  });

  it('keeps the progress of a list that was stored during a slow background refresh', async () => {
    const { dispatch, finish, flag, getState, post } = await start();
    const { loading, refreshing } = getProgressFlags('in_progress');
    await finish(learning.fetchTrainingsByProgress('in_progress'), loading);
    const release = sandbox.control.hold({ path: '/mobiles/getOnGoingtrainings', isProcessed: true });
    dispatch(learning.refreshTrainingsOnBackground());
    await waitFor(() => expect(requests('/mobiles/getOnGoingtrainings')).toBe(2));
    await post('/userstepstates/UniqueUSS/10202', { state: 'success', date: '2026-03-02 09:00:00' });
    await finish(learning.refreshTrainingsByProgress('in_progress'), refreshing);
    const stored = getState().trainings.items[102];

    release();
    await waitFor(() => expect(flag(FLAGS.backgroundRefreshing)).toBe(false));
    expect(getState().trainings.items[102]).toEqual(stored);
  });

  it('adds no training in a background refresh', async () => {
    const { finish, getState } = await start();
    await finish(learning.fetchTrainingsByProgress('completed'), getProgressFlags('completed').loading);
    const listed = Object.keys(getState().trainings.items);
    await finish(learning.refreshTrainingsOnBackground(), FLAGS.backgroundRefreshing);
    expect(Object.keys(getState().trainings.items)).toEqual(listed);
  });
});

it('asks for the end only without an unfinished element, and fails when it is not done', async () => {
  const { finish, flag } = await start();
  await finish(learning.trainingEnd(102), FLAGS.endLoading);
  expect([flag(FLAGS.endError), requests(END)]).toEqual([false, 0]);

  sandbox.control.disturb({ path: DETAILS, drop: true });
  await finish(learning.trainingEnd(104), FLAGS.endLoading);
  expect([flag(FLAGS.endError), requests(END)]).toEqual([true, 1]);
});

it('shows a toast when a training has no next element', async () => {
  const { dispatch, toast } = await start();
  const navigate = jest.spyOn(NavigationService, 'navigate');
  sandbox.control.disturb({
    path: '/trainings/getTrainingNextElement',
    reply: new Reply('{"type":"end"}', 'application/json'),
  });
  dispatch(learning.goToNextStep(101));
  await waitFor(() => expect(toast).toHaveBeenCalled());
  expect(navigate).not.toHaveBeenCalled();
});

it('moves between elements, and from the last one to the end', async () => {
  const { dispatch, load } = await start();
  const replace = jest.spyOn(NavigationService, 'replace');
  const goBack = jest.spyOn(NavigationService, 'goBack');
  const logEvent = jest.spyOn(Analytics, 'logEvent');
  await load(101);
  const prev = { type: 'step', elemId: 10105, elemName: 'Quiz', elemType: 'quiz' } as const;
  dispatch(learning.storeStep(10105, learning.formatNav({ next: { type: 'sessions', elemId: 1013 } })));
  dispatch(learning.storeSessionsList(1013, [], learning.formatNav({ prev })));

  dispatch(learning.goToPreviousElement('step', 10105, 101));
  dispatch(learning.goToNextElement('step', 10105, 101));
  dispatch(learning.goToPreviousElement('sessions', 1013, 101));
  dispatch(learning.goToNextElement('sessions', 1013, 101));
  dispatch(storeConnectionState(false));
  dispatch(learning.goToNextElement('sessions', 1013, 101));

  expect(replace.mock.calls).toEqual([
    ['Sessions', { trainingId: 101, moduleId: 1013, title: 'Boot fitting workshop' }],
    ['Step', { trainingId: 101, stepId: 10105, title: 'Quiz', stepType: 'quiz' }],
    ['TrainingEnd', { trainingId: 101, title: 'Fitting a boot' }],
  ]);
  expect(goBack).toHaveBeenCalledTimes(1);
  expect(logEvent.mock.calls).toEqual([
    ['GoToNextElement', { elemId: 10105, trainingId: 101 }],
    ['GoToPreviousElement', { elemId: 1013, trainingId: 101 }],
  ]);
});
