import { waitFor } from '@testing-library/react-native';

import { DateUtils } from '#/core/dates/DateUtils';
import { startNewSession } from '#/core/session/AuthSession';
import { storeConnectionState } from '#/core/store/connection';
import { goOffline } from '#/core/store/offlineQueue';
import {
  fetchStep,
  isStepAccessibleGenerator,
  originalQuestionsSelector,
  storeStep,
  storeStepOffline,
  storeSteps,
  storeTraining,
  validateQuestions,
} from '#/modules/learning';

import { Reply } from '../../../../sandbox/http/reply';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { initStepTracking, stopStepTracking } from '../tracking/actions';
import { fetchAndStoreStep } from './fetchStep';

const sandbox = startTestSandbox();
beforeEach(() => jest.clearAllMocks());

const DETAILS = '/trainings/Training/getTrainingViewStepDetails';

const answer = (path: string, body: object, delay?: number) =>
  sandbox.control.disturb({ path, delay, reply: new Reply(JSON.stringify(body), 'application/json') });

const start = async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const app = await startSignedIn();
  const flags = () => app.store.getState().flags;
  return {
    ...app,
    flags,
    open: async (stepId: number) => {
      app.store.dispatch(fetchStep(Math.floor(stepId / 100), stepId));
      await waitFor(() => expect(flags().STEP_LOADING).toBe(false), { timeout: 5000 });
    },
    stored: (stepId: number) => app.store.getState().steps.items[stepId],
    tracked: () => app.sent(initStepTracking).map(({ payload }) => payload),
  };
};

it('fetches a corrected quiz twice and stores the questions to be answered beside the corrected ones', async () => {
  const { open, stored } = await start();
  answer('/step_quiz/10402', { correction: true, questions: [{ questionId: 1, error: true }] });
  answer('/step_quiz/10402', { questions: [{ questionId: 1 }] });
  await open(10402);

  expect(sandbox.control.requests('/step_quiz').map(({ query }) => query.correction)).toEqual([
    'true',
    'false',
  ]);
  expect(stored(10402)).toMatchObject({
    nav: { prev: { elemId: 10401 }, next: { elemId: 10403 } },
    content: { questions: [{ error: true }], originalQuestions: [{ questionId: 1 }] },
  });
});

describe('a step whose type is stored', () => {
  const startStored = async (stepId: number, type: string) => {
    const app = await start();
    app.store.dispatch(storeSteps({ [stepId]: { type } }));
    return app;
  };
  const requested = () => sandbox.control.requests('/step_').map(({ path }) => path);
  const renewals = () => sandbox.control.requests('/oauth/token').length - 1;

  it.each([
    [10801, 'text', '/step_text/10801'],
    // A quiz, which has the same endpoint.
    [10105, 'exam', '/step_quiz/10105'],
  ])('requests the content of step %i beside its details, and only once', async (stepId, type, path) => {
    const { store, flags, stored } = await startStored(stepId, type);
    const release = sandbox.control.hold({ path: DETAILS });
    store.dispatch(fetchStep(Math.floor(stepId / 100), stepId));
    await waitFor(() => expect(requested()).toEqual([path]));
    release();
    await waitFor(() => expect(flags()).toMatchObject({ STEP_LOADING: false, STEP_ERROR: false }));
    expect(stored(stepId)?.content).toBeDefined();
    expect(requested()).toEqual([path]);
  });

  const answerOnce = (status: number, body: string) => () =>
    sandbox.control.disturb({ path: '/step_text', reply: new Reply(body, 'application/json', status) });

  it.each([
    ['has another type by now', 'video', () => {}, 0],
    ['is refused before its details', 'text', answerOnce(403, '{"error":"forbidden"}'), 0],
    ['is empty at first', 'text', answerOnce(200, '[]'), 0],
    ['was requested with an expired token', 'text', () => sandbox.control.expireTokens(), 1],
  ])('requests its content after the details if it %s', async (_case, type, disturb, expectedRenewals) => {
    const { open, flags, stored } = await startStored(10801, type);
    disturb();
    await open(10801);
    expect(flags().STEP_ERROR).toBe(false);
    expect(stored(10801)?.content).toMatchObject({ kind: 'text' });
    expect(requested()).toEqual([`/step_${type}/10801`, '/step_text/10801']);
    expect(renewals()).toBe(expectedRenewals);
  });

  it('stores nothing if its details are refused', async () => {
    const { open, flags, stored } = await startStored(10801, 'text');
    sandbox.control.disturb({ path: DETAILS, reply: new Reply('{}', 'application/json', 404) });
    await open(10801);
    expect(flags().STEP_ERROR).toBe(true);
    expect(stored(10801)).toEqual({ type: 'text' });
    expect(console.warn).toHaveBeenCalledTimes(1);
  });
});

it('keeps the questions of a step whose answers are queued', async () => {
  const { store, open } = await start();
  answer('/step_randomquiz', { questions: [{ questionId: 1 }] });
  answer('/step_randomquiz', { questions: [{ questionId: 2 }] });
  await open(10407);
  store.dispatch(goOffline());
  store.dispatch(validateQuestions(104, 10407, 'randomquiz', 1));
  await open(10407);
  expect(originalQuestionsSelector(store.getState(), 10407)).toMatchObject([{ questionId: 1 }]);
});

it('does not let a slow response replace that of a later fetch', async () => {
  const { run, open, stored } = await start();
  answer('/step_text', { content: 'old' }, 500);
  const slow = run(() => fetchAndStoreStep(108, 10801));
  await waitFor(() => expect(sandbox.control.requests('/step_text')).toHaveLength(1));
  answer('/step_text', { content: 'new' });
  await open(10801);
  await slow.result;
  expect(stored(10801)?.content).toMatchObject({ content: 'new' });
});

it('updates the unsupported-kind flag after each failure, and stores the navigation of such a step', async () => {
  const { open, flags, stored, tracked } = await start();
  await open(11914);
  expect(flags()).toMatchObject({ STEP_ERROR: true, STEP_INVALID_TYPE: true });
  expect(stored(11914)?.nav).toMatchObject({ prev: { elemId: 11913 }, next: { elemId: 11915 } });

  sandbox.control.disturb({ path: '/step_text', drop: true });
  await open(10801);
  expect(flags()).toMatchObject({ STEP_ERROR: true, STEP_INVALID_TYPE: false });
  expect(tracked()).toEqual([]);
});

it.each([[{}], [[]]])('fails, and tracks nothing, when the content is %j', async content => {
  const { open, flags, tracked } = await start();
  answer('/step_text', content);
  await open(10801);
  expect(flags().STEP_ERROR).toBe(true);
  expect(tracked()).toEqual([]);
});

it.each([
  ['succeeds', {}],
  ['fails', { drop: true }],
])('leaves the open step alone when the fetch of a closed one %s', async (outcome, disturbance) => {
  const { store, open, flags, stored, tracked } = await start();
  const release = sandbox.control.hold({ path: '/step_text/10801', ...disturbance });
  store.dispatch(fetchStep(108, 10801));
  store.dispatch(stopStepTracking(10801));
  await open(10804);
  release();
  await waitFor(() =>
    expect(
      outcome === 'fails' ? jest.mocked(console.warn).mock.lastCall : stored(10801)?.content,
    ).toBeDefined(),
  );

  expect(tracked()).toEqual([{ trainingId: 108, stepId: 10804, stepType: 'text' }]);
  expect(flags()).toMatchObject({ STEP_ERROR: false, STEP_LOADING: false });
});

describe('a step whose module was closed when its training was fetched', () => {
  const CLOSED = { 10801: { type: 'text', isAccessible: false } };
  const TRAINING = {
    isSequential: false,
    modules: [],
    trainingSession: {},
    trainingCatalogexternal: false,
    trainingDesigners: [],
    unfinishedItem: false as const,
  };

  it('is opened and tracked if the server says so', async () => {
    const { store, open, stored, tracked } = await start();
    store.dispatch(storeSteps(CLOSED));
    await open(10801);
    expect(stored(10801)?.isAccessible).toBe(true);
    expect(tracked()).toHaveLength(1);
  });

  it.each([
    ['opens offline after its date', -1, true],
    ['stays closed before its date', 1, false],
    ['stays closed if its date had passed by then', -3, false],
  ])('%s', async (_case, hours, isOpen) => {
    const { store, open, run, tracked } = await start();
    await run(() => fetchAndStoreStep(108, 10801)).result;
    const HOUR = 3_600_000;
    store.dispatch({ ...storeTraining(108, TRAINING), meta: { now: Date.now() - 2 * HOUR } });
    const moduleDelayDate = DateUtils.formatDate(new Date(Date.now() + hours * HOUR), 'YYYY-MM-DD HH:mm:ss');
    store.dispatch(storeSteps({ 10801: { ...CLOSED[10801], moduleDelayDate } }));
    store.dispatch(storeStepOffline(10801, 'terminated'));
    store.dispatch(storeConnectionState(false));
    await open(10801);
    expect(tracked()).toHaveLength(Number(isOpen));
    store.dispatch(storeConnectionState(true));
    expect(isStepAccessibleGenerator()(store.getState(), { stepId: 10801 })).toBe(isOpen);
  });
});

it('does not track a step whose module is still closed', async () => {
  const { store, open, stored, tracked } = await start();
  store.dispatch(storeSteps({ 10905: { isAccessible: false } }));
  await open(10905);
  expect(stored(10905)?.content).toBeDefined();
  expect(tracked()).toEqual([]);
});

describe('a downloaded step on a network that is connected but dead', () => {
  const startDownloaded = async (stepId: number) => {
    const app = await start();
    await app.run(() => fetchAndStoreStep(Math.floor(stepId / 100), stepId)).result;
    app.store.dispatch(storeStepOffline(stepId, 'terminated'));
    return app;
  };
  const [OPENED, FAILED] = [
    { STEP_ERROR: false, STEP_IS_DOWNLOAD_SHOWING: true },
    { STEP_ERROR: true, STEP_IS_DOWNLOAD_SHOWING: false },
  ];

  it.each([
    ['opens after a failure', { drop: true }, OPENED],
    ['fails after a refusal', { reply: new Reply('{}', 'application/json', 403) }, FAILED],
  ])('%s', async (_case, disturbance, expected) => {
    const { open, flags } = await startDownloaded(10801);
    sandbox.control.disturb({ path: DETAILS, ...disturbance });
    await open(10801);
    expect(flags()).toMatchObject(expected);
    await open(10801);
    expect(flags()).toMatchObject({ STEP_ERROR: false, STEP_IS_DOWNLOAD_SHOWING: false });
  });

  it.each([
    [10801, 5000],
    [10402, 15_000],
  ])('opens step %i after %i ms, and still stores the late response', async (stepId, patience) => {
    const { store, flags, stored } = await startDownloaded(stepId);
    const { lastFetchDate } = stored(stepId)!;
    const release = sandbox.control.hold({ path: DETAILS });
    jest.useFakeTimers();
    store.dispatch(fetchStep(Math.floor(stepId / 100), stepId));
    await jest.advanceTimersByTimeAsync(patience - 1000);
    expect(flags().STEP_LOADING).toBe(true);
    await jest.advanceTimersByTimeAsync(2000);
    jest.useRealTimers();
    expect(flags()).toMatchObject({ ...OPENED, STEP_LOADING: false });
    release();
    await waitFor(() => expect(stored(stepId)?.lastFetchDate).not.toBe(lastFetchDate));
  });

  it('does not open outdated questions after a single failure', async () => {
    const { open, flags } = await startDownloaded(10402);
    sandbox.control.disturb({ path: DETAILS, drop: true });
    await open(10402);
    expect(flags()).toMatchObject({ STEP_ERROR: false, STEP_IS_DOWNLOAD_SHOWING: false });
  });
});

it('does not wait for a request from before a dropout', async () => {
  const { store, flags } = await start();
  const release = sandbox.control.hold({ path: '/step_text' });
  store.dispatch(fetchStep(108, 10801));
  await waitFor(() => expect(sandbox.control.requests('/step_text')).toHaveLength(1));
  store.dispatch(storeConnectionState(false));
  store.dispatch(storeConnectionState(true));
  await waitFor(() => expect(flags()).toMatchObject({ STEP_LOADING: false, STEP_ERROR: false }));
  release();
});

it.each([
  ['content', {}, {}],
  ['early content', { 10801: { type: 'text' } }, { drop: true }],
])(
  'does not repeat the request for the %s of a learner who has signed out',
  async (_case, steps, failure) => {
    const { store } = await start();
    store.dispatch(storeSteps(steps));
    const release = sandbox.control.hold({ path: '/step_text', ...failure });
    store.dispatch(fetchStep(108, 10801));
    await waitFor(() => expect(sandbox.control.requests('/step_text')).toHaveLength(1));
    startNewSession();
    store.dispatch(storeConnectionState(true));
    release();
    await waitFor(() => expect(console.warn).toHaveBeenCalled());
    expect(sandbox.control.requests('/step_text')).toHaveLength(1);
  },
);

it('opens a step offline only once it is downloaded', async () => {
  const { store, open, flags, tracked } = await start();
  store.dispatch(storeConnectionState(false));
  store.dispatch(storeSteps({ 10801: { type: 'text' } }));
  store.dispatch(storeStep(10801, { prev: null, next: null }, { kind: 'text', content: 'Hello' }));
  await open(10801);
  expect(flags().STEP_ERROR).toBe(true);

  store.dispatch(storeStepOffline(10801, 'terminated'));
  await open(10801);
  expect(flags().STEP_ERROR).toBe(false);
  expect(tracked()).toEqual([{ trainingId: 108, stepId: 10801, stepType: 'text' }]);
  expect(sandbox.control.requests('/trainings')).toEqual([]);
});
