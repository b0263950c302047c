import { waitFor } from '@testing-library/react-native';

import { Analytics } from '#/core/services/Analytics';
import { NotificationService } from '#/core/services/NotificationService';
import { ToastService } from '#/core/services/ToastService';
import { storeConnectionState } from '#/core/store/connection';
import { addEntry, goOffline, goOnline } from '#/core/store/offlineQueue';
import { storeRestored } from '#/core/store/persistence';
import { getPersistor } from '#/core/store/store';
import {
  fetchStep,
  saveAttachment,
  sentAnswersSelector,
  storeAnswer,
  storeInitialAnswers,
  storeStep,
  validateQuestions,
} from '#/modules/learning';
import { keyValueStorage } from '#/platform/keyValueStorage';

import { Reply } from '../../../../sandbox/http/reply';
import { mockAppState } from '../../../../tests/unit/mockAppState';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { stopStepTracking } from '../tracking/actions';

/** Without a navigator, the learner is on the questions. */
jest.mock('#/core/navigation/currentRoute', () => ({
  ...jest.requireActual('#/core/navigation/currentRoute'),
  findOpenRoutes: () => [{ params: { stepId: 10404, state: 'in_progress' } }],
}));

const sandbox = startTestSandbox();
beforeEach(() => jest.clearAllMocks());

const STEP = 10404;
const POST_PATH = '/step_quiz/validateQuiz';
const content = {
  questions: [{ questionId: 1, questionanswerId: 7, idStep: STEP, questionType: 'yesno' as const }],
};

const json = (body: object) => new Reply(JSON.stringify(body), 'application/json');
const ACCEPTED = { reply: json({ success: true }) };
const REFUSED = { reply: new Reply('{}', 'application/json', 400, { Reason: 'No attempt left' }) };

const answerPost = (outcome: object) => sandbox.control.disturb({ path: POST_PATH, ...outcome });
const answerContent = (result: object, times = 1) =>
  sandbox.control.disturb({ path: `/step_quiz/${STEP}`, reply: json({ ...content, ...result }), times });
const posts = () => sandbox.control.requests(POST_PATH);

/** An open quiz with one answer. */
const start = async (lastResult = {}) => {
  const { store, sent } = await startSignedIn();
  const { dispatch, getState } = store;
  answerContent(lastResult, 'correction' in lastResult ? 2 : 9);
  dispatch(fetchStep(104, STEP));
  await waitFor(() => expect(getState().flags.STEP_LOADING).toBe(false));
  dispatch(storeInitialAnswers(STEP, { 7: { type: 'yesno', value: 'yes' } }));

  jest.spyOn(console, 'warn').mockImplementation();
  const logEvent = jest.spyOn(Analytics, 'logEvent');

  return {
    store,
    sent,
    toast: jest.spyOn(ToastService, 'showError').mockImplementation(),
    notify: jest.spyOn(NotificationService, 'createAndDisplayNotification').mockResolvedValue(),
    send: (timeSpent = 42, isTimeUp = false) => {
      const answers = { ...sentAnswersSelector(getState(), STEP), isTimeUp };
      dispatch(validateQuestions(104, STEP, 'quiz', timeSpent, answers));
    },
    untilSent: () =>
      waitFor(() => expect(logEvent).toHaveBeenCalledWith('ValidateAnswers', expect.anything())),
    connect: (isConnected: boolean) => {
      dispatch(storeConnectionState(isConnected));
      dispatch(isConnected ? goOnline() : goOffline());
    },
    isOver: () => getState().steps.items[STEP]?.isAttemptOver ?? false,
    isQueued: () => getState().steps.items[STEP]?.isQueued ?? false,
    queued: () => getState().offlineQueue.queue.filter(validateQuestions.match).length,
  };
};

it('posts an attempt once, ends it and fetches the result', async () => {
  const { send, untilSent, isOver, sent, connect, queued } = await start();
  answerPost({ ...ACCEPTED, delay: 100 });
  send();
  send();
  connect(false);
  send();
  expect(queued()).toBe(1);
  connect(true);
  await untilSent();
  expect(queued()).toBe(0);

  expect(posts().map(({ body }) => body)).toEqual([{ questions: [expect.anything()], timespent: '42' }]);
  expect(isOver()).toBe(true);
  expect(sent(fetchStep).at(-1)).toEqual(fetchStep(104, STEP, true, false));
});

it('does not end an attempt after a failed post, and lets the learner send again', async () => {
  const { send, untilSent, isOver, toast } = await start();
  answerPost({ drop: true });
  send();
  await untilSent();
  expect(toast).toHaveBeenCalledTimes(1);
  expect(isOver()).toBe(false);

  answerPost(ACCEPTED);
  send();
  await waitFor(() => expect(isOver()).toBe(true));
});

it.each(['before', 'during'])('ends an attempt whose time runs out %s a post that fails', async moment => {
  const { send, connect, isOver, isQueued, queued, toast } = await start();
  const release = sandbox.control.hold({ path: POST_PATH, reply: new Reply('', 'text/plain', 504) });
  send(60, moment === 'before');
  if (moment === 'during') send(60, true);
  release();
  await waitFor(() => expect([isOver(), isQueued(), queued()]).toEqual([true, true, 1]));

  answerPost(ACCEPTED);
  // Reconnecting ends the pause before the retry.
  await waitFor(() => {
    connect(true);
    expect([isQueued(), queued()]).toEqual([false, 0]);
  });
  expect(toast).not.toHaveBeenCalled();
});

it.each([
  ['accepted', ACCEPTED, 0],
  ['refused', REFUSED, 1],
])('shows the step again when a post during which the time ran out is %s', async (_case, outcome, toasts) => {
  const { send, isOver, isQueued, toast } = await start();
  const release = sandbox.control.hold({ path: POST_PATH, ...outcome });
  send(59);
  send(60, true);
  expect([isOver(), isQueued()]).toEqual([true, true]);
  release();
  await waitFor(() => expect(isQueued()).toBe(false));
  expect([posts().length, toast.mock.calls.length]).toEqual([1, toasts]);
});

it('sends both attempts if the next one ends during a post that fails', async () => {
  const { store, send, connect, isOver, isQueued, queued, toast } = await start();
  const release = sandbox.control.hold({ path: POST_PATH, reply: new Reply('', 'text/plain', 504) });
  send();
  store.dispatch(storeInitialAnswers(STEP, { 7: { type: 'yesno', value: 'no' } }));
  send(60);
  expect([isOver(), isQueued(), queued()]).toEqual([true, true, 2]);

  answerPost({ ...ACCEPTED, times: 2 });
  release();
  // Reconnecting ends the pause before each retry.
  await waitFor(() => {
    connect(true);
    expect(isQueued()).toBe(false);
  });
  expect(queued()).toBe(0);
  expect(posts().map(({ body }) => Object(body).questions[0].response)).toEqual(['yes', 'yes', 'no']);
  expect(toast).not.toHaveBeenCalled();
});

it('ends an attempt that is sent while the results of the replayed one are fetched', async () => {
  const { store, send, connect, isOver, isQueued, queued } = await start();
  connect(false);
  send();
  answerPost({ ...ACCEPTED, times: 2 });
  const release = sandbox.control.hold({ path: '/trainings/Training/getTrainingViewStepDetails' });
  connect(true);
  await waitFor(() => expect(queued()).toBe(0));
  store.dispatch(storeInitialAnswers(STEP, { 7: { type: 'yesno', value: 'no' } }));
  send(60);
  release();
  await waitFor(() => expect([posts().length, queued(), isQueued(), isOver()]).toEqual([2, 0, false, true]));
});

it('does not reload what the learner opened during the post', async () => {
  const { store, send, sent } = await start();
  answerPost({ ...ACCEPTED, delay: 100 });
  send();
  store.dispatch(stopStepTracking(STEP));
  await waitFor(() => expect(sent(storeStep)).toHaveLength(2));
  expect(sent(fetchStep)).toHaveLength(1);
});

it('keeps answers given offline queued until the server has them', async () => {
  const { send, connect, isOver, isQueued, queued, notify, toast } = await start();
  connect(false);
  send();
  send();
  expect([isOver(), isQueued(), queued()]).toEqual([true, true, 1]);

  answerPost({ reply: new Reply('', 'text/plain', 503) });
  answerPost(ACCEPTED);
  connect(true);
  await waitFor(() => expect(posts()[0]?.status).toBe(503));
  send();
  expect([isQueued(), queued()]).toEqual([true, 1]);

  await waitFor(() => expect(notify).toHaveBeenCalled());
  expect([posts().length, isQueued(), queued()]).toEqual([2, false, 0]);
  expect(notify.mock.lastCall?.slice(0, 3)).toEqual([
    'Answers submitted',
    expect.stringContaining('to the Tents for every season training'),
    { userId: 42, trainingId: 104, stepId: STEP, title: 'The big tent quiz', type: 'quiz' },
  ]);
  expect(toast).not.toHaveBeenCalled();
});

it('says that the answers were sent although the training cannot be fetched', async () => {
  const { send, connect, notify } = await start();
  connect(false);
  send();
  answerPost(ACCEPTED);
  sandbox.control.disturb({ path: '/trainings/Training/getTrainingViewDetails', drop: true });
  connect(true);
  await waitFor(() => expect(notify).toHaveBeenCalled());
});

it('reports a refused replay and keeps the answers', async () => {
  const { store, send, connect, isQueued, queued, notify, toast } = await start();
  connect(false);
  send();
  answerPost(REFUSED);
  connect(true);
  await waitFor(() => expect([queued(), isQueued()]).toEqual([0, false]));
  expect(toast).toHaveBeenCalledTimes(1);
  expect(notify).not.toHaveBeenCalled();
  expect(store.getState().quizz_answers[STEP]?.[7]?.value).toBe('yes');
});

it('keeps queued answers after a blank response, until the server has an attempt', async () => {
  const { send, connect, queued, notify } = await start();
  connect(false);
  send();
  answerPost({ reply: json([]) });
  const release = sandbox.control.hold({ path: POST_PATH, reply: json([]) });
  connect(true);
  await waitFor(() => expect(posts()).toHaveLength(2));
  expect(queued()).toBe(1);
  expect(notify).not.toHaveBeenCalled();

  const step = { stepId: STEP, stepWidget: 'quiz', userstepstateState: 'failed' };
  sandbox.control.disturb({ path: '/trainings/Training/getTrainingViewStepDetails', reply: json({ step }) });
  release();
  await waitFor(() => expect(queued()).toBe(0));
  expect(posts()).toHaveLength(2);
});

it('gives up queued answers that the server keeps ignoring, and says so', async () => {
  const { send, connect, isQueued, queued, notify, toast } = await start();
  connect(false);
  send();
  answerPost({ reply: json([]), times: 9 });
  // Reconnecting ends the pause before each retry.
  await waitFor(() => {
    connect(true);
    expect([queued(), isQueued()]).toEqual([0, false]);
  });
  expect([posts().length, toast.mock.calls.length]).toEqual([3, 1]);
  expect(notify).not.toHaveBeenCalled();
});

const FIRST = { correction: true, result: 50, timespent: 90 };
const LIMITED = { correction: true, result: 50, limited: 3, remainingTest: 2 };

it.each([
  ['fails if the last attempt is the old one', FIRST, FIRST, false],
  ['fails if no attempt was used up', LIMITED, LIMITED, false],
  ['succeeds if the last attempt is this one', FIRST, { ...FIRST, timespent: 42 }, true],
  ['succeeds if an attempt was used up', LIMITED, { ...LIMITED, remainingTest: 1 }, true],
  ['succeeds if the server shows no difference either way', { correction: true }, { correction: true }, true],
])('a blank response to a repeated attempt %s', async (_case, before, after, isPosted) => {
  const { send, untilSent, isOver, toast } = await start(before);
  answerPost({ reply: json({}) });
  answerContent(after);
  send();
  await untilSent();
  expect([isOver(), toast.mock.calls.length]).toEqual(isPosted ? [true, 0] : [false, 1]);
});

it.each([
  ['sends the answers again', FIRST, 2],
  ['does not repeat a post that had arrived', { ...FIRST, timespent: 42 }, 1],
])('after a kill during an online post, the next start %s', async (_case, lastResult, postCount) => {
  const killed = await start(FIRST);
  answerPost({ drop: true });
  killed.send();
  // The learner has gone back and started another attempt.
  killed.store.dispatch(storeInitialAnswers(STEP, { 7: { type: 'yesno', value: '' } }));
  const { steps, quizz_answers, offlineQueue } = killed.store.getState();
  await killed.untilSent();

  const { store } = await startSignedIn();
  store.dispatch(storeRestored({ steps, quizz_answers, offlineQueue }));
  expect(store.getState().steps.items[STEP]).toMatchObject({ isQueued: true, isAttemptOver: false });
  answerContent(lastResult);
  answerPost(ACCEPTED);
  store.dispatch(goOnline());
  await waitFor(() => expect(killed.notify).toHaveBeenCalled());
  const post = { body: { questions: [expect.objectContaining({ response: 'yes' })], timespent: '42' } };
  expect(posts()).toMatchObject(Array(postCount).fill(post));
});

it('replays the stored answers for an entry of an earlier version', async () => {
  const { store, connect, notify } = await start();
  connect(false);
  store.dispatch(validateQuestions(104, STEP, 'quiz', 42));
  answerPost(ACCEPTED);
  connect(true);
  await waitFor(() => expect(notify).toHaveBeenCalled());
  expect(posts()).toMatchObject([{ body: { questions: [{ response: 'yes' }] } }]);
});

it('keeps a replayed step marked as queued until its results are here, or the app restarts', async () => {
  const { store, send, connect, isQueued, queued } = await start(FIRST);
  connect(false);
  send();
  answerPost(ACCEPTED);
  answerContent({ ...FIRST, result: 100 }, 2);
  const release = sandbox.control.hold({ path: '/trainings/Training/getTrainingViewStepDetails' });
  connect(true);
  await waitFor(() => expect(queued()).toBe(0));
  expect(isQueued()).toBe(true);
  const { steps } = store.getState();
  release();
  await waitFor(() => expect(isQueued()).toBe(false));
  expect(store.getState().steps.items[STEP]?.content).toMatchObject({ result: 100 });

  store.dispatch(storeRestored({ steps }));
  expect(isQueued()).toBe(false);
});

it.each([
  ['asks again if there is no verdict', { reply: new Reply('', 'text/plain', 504) }, 1],
  ['posts again if that is refused', REFUSED, 2],
  ['posts again if that is blank', { reply: json({}) }, 2],
])('after a lost response, a replay asks if the answers arrived, and %s', async (_case, read, postCount) => {
  const { send, connect, queued } = await start(FIRST);
  connect(false);
  send();
  answerPost({ drop: true });
  answerPost(ACCEPTED);
  sandbox.control.disturb({ path: `/step_quiz/${STEP}`, ...read, times: 2 });
  answerContent({ ...FIRST, timespent: 42 }, 9);
  // Reconnecting ends the pause before each retry.
  await waitFor(() => {
    connect(true);
    expect(queued()).toBe(0);
  });
  expect(posts()).toHaveLength(postCount);
});

it('notes a post in storage before it is sent', async () => {
  const { store, send, connect, notify } = await start();
  connect(false);
  send();
  await getPersistor()?.flush();
  let isStoredFirst = false;
  jest.mocked(keyValueStorage.writeBatch).mockImplementation(async batch => {
    const isNoted = JSON.stringify(batch).includes('unconfirmedPost');
    isStoredFirst ||= isNoted && posts().length === 0;
  });
  answerPost(ACCEPTED);
  connect(true);
  await waitFor(() => expect(notify).toHaveBeenCalled());
  expect(isStoredFirst).toBe(true);
  expect(store.getState().steps.items[STEP]?.unconfirmedPost).toBeUndefined();
});

const ARRIVED = { reply: json({ ...content, ...FIRST, timespent: 42 }) };
const FROM_ANOTHER_DEVICE = { reply: json({ ...content, ...FIRST, timespent: 43 }) };

it.each([
  ['does not post the same answers twice', 'yes' as const, ARRIVED, 1, true],
  ['posts answers that were changed', 'no' as const, ARRIVED, 2, true],
  [
    'posts the answers again if the new result is from another device',
    'yes' as const,
    FROM_ANOTHER_DEVICE,
    2,
    true,
  ],
  ['fails if the server cannot be asked', 'yes' as const, { drop: true }, 1, false],
])('sending by hand after a lost response %s', async (_case, value, read, postCount, isAccepted) => {
  const { store, send, untilSent, isOver, toast } = await start(FIRST);
  answerPost({ drop: true });
  send();
  await untilSent();
  jest.clearAllMocks();

  sandbox.control.disturb({ path: `/step_quiz/${STEP}`, ...read });
  answerPost(ACCEPTED);
  store.dispatch(storeAnswer(STEP, 7, value));
  send(50);
  await untilSent();
  expect([posts().length, isOver(), toast.mock.calls.length]).toEqual([
    postCount,
    isAccepted,
    Number(!isAccepted),
  ]);
});

it('recognises answers that arrived although the step was fetched again meanwhile', async () => {
  const { store, send, untilSent, isOver } = await start(FIRST);
  answerPost({ drop: true });
  send();
  await untilSent();
  answerContent({ ...FIRST, timespent: 42 }, 9);
  store.dispatch(fetchStep(104, STEP));
  await waitFor(() => expect(store.getState().steps.items[STEP]?.content).toMatchObject({ timespent: 42 }));
  send(50);
  await waitFor(() => expect(isOver()).toBe(true));
  expect(posts()).toHaveLength(1);
});

it('does not take the next attempt for received because the last one had arrived', async () => {
  const { store, send, untilSent, isOver, toast } = await start(FIRST);
  const lost = { reply: new Reply('', 'text/plain', 504) };
  answerPost({ ...lost, times: 2 });
  sandbox.control.disturb({ path: `/step_quiz/${STEP}`, ...lost });
  answerContent({ ...FIRST, timespent: 42 }, 9);
  send();
  await untilSent();
  store.dispatch(storeInitialAnswers(STEP, { 7: { type: 'yesno', value: 'no' } }));
  send();
  await waitFor(() => expect(toast).toHaveBeenCalledTimes(2));
  answerPost(ACCEPTED);
  send();
  await waitFor(() => expect(isOver()).toBe(true));
  expect(posts().map(({ body }) => Object(body).questions[0].response)).toEqual(['yes', 'no', 'no']);
});

it('does not take an attempt for received while the result of the last one is missing', async () => {
  const { store, send, connect, isQueued, isOver, toast } = await start(FIRST);
  connect(false);
  send();
  answerPost(ACCEPTED);
  // Both the queue and the open step ask for the result.
  sandbox.control.disturb({ path: '/trainings/Training/getTrainingViewStepDetails', drop: true, times: 2 });
  connect(true);
  await waitFor(() => expect(isQueued()).toBe(false));

  answerContent({ ...FIRST, timespent: 42 }, 9);
  store.dispatch(storeInitialAnswers(STEP, { 7: { type: 'yesno', value: 'no' } }));
  answerPost({ drop: true });
  send();
  await waitFor(() => expect([isOver(), toast.mock.calls.length]).toEqual([false, 1]));
});

it('gives an upload five minutes after a return, although iOS fires the overdue timer first', async () => {
  const { store, send, sent, connect } = await start();
  const moveTo = mockAppState();
  jest.useFakeTimers();
  connect(false);
  store.dispatch(saveAttachment(STEP, 7, 'document', { isLoading: true }));
  send(60, true);
  const entries = sent(addEntry).length;
  await jest.advanceTimersByTimeAsync(200_000);
  moveTo('background');
  await jest.advanceTimersByTimeAsync(300_000);
  moveTo('active');
  await jest.advanceTimersByTimeAsync(299_999);
  expect(sent(addEntry)).toHaveLength(entries);
  await jest.advanceTimersByTimeAsync(1);
  expect(sent(addEntry)).toHaveLength(entries + 1);
  jest.useRealTimers();
});
