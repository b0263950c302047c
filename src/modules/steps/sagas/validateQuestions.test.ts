import { waitFor } from '@testing-library/react-native';

import { navigationRef, NavigationService } from '#/core/navigation/NavigationService';
import { Analytics } from '#/core/services/Analytics';
import { NotificationService } from '#/core/services/NotificationService';
import { ToastService } from '#/core/services/ToastService';
import { storeConnectionState } from '#/core/store/connection';
import { goOffline, goOnline } from '#/core/store/offlineQueue';
import { storeRestored } from '#/core/store/persistence';
import { getPersistor } from '#/core/store/store';
import { fetchStep, storeInitialAnswers, storeStep, validateQuestions } from '#/modules/learning';
import { keyValueStorage } from '#/platform/keyValueStorage';

import { Reply } from '../../../../sandbox/http/reply';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { stopStepTracking } from '../tracking/actions';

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

/** An open quiz with one answer, below the given routes. */
const start = async (names: string[] = [], lastResult = {}) => {
  const { store, sent } = await startSignedIn();
  const { dispatch, getState } = store;
  answerContent(lastResult, 'correction' in lastResult ? 2 : 9);
  dispatch(fetchStep(104, STEP));
  await waitFor(() => expect(getState().flags.STEP_LOADING).toBe(false));
  dispatch(storeInitialAnswers(STEP, { 7: { type: 'yesno', value: 'yes' } }));

  const stack = ['Step', ...names].map(name => ({ key: name, name, params: { stepId: STEP } }));
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  jest.spyOn(navigationRef, 'getCurrentRoute').mockImplementation(() => stack.at(-1) as never);
  jest.spyOn(NavigationService, 'goBack').mockImplementation(() => void stack.pop());
  jest.spyOn(console, 'warn').mockImplementation();
  const logEvent = jest.spyOn(Analytics, 'logEvent');

  return {
    store,
    sent,
    stack,
    toast: jest.spyOn(ToastService, 'showError').mockImplementation(),
    notify: jest.spyOn(NotificationService, 'createAndDisplayNotification').mockResolvedValue(),
    send: () => dispatch(validateQuestions(104, STEP, 'quiz', 42)),
    untilSent: () =>
      waitFor(() => expect(logEvent).toHaveBeenCalledWith('ValidateAnswers', expect.anything())),
    connect: (isConnected: boolean) => {
      dispatch(storeConnectionState(isConnected));
      dispatch(isConnected ? goOnline() : goOffline());
    },
    isQueued: () => getState().steps.items[STEP]?.isQueued ?? false,
    queued: () => getState().offlineQueue.queue.filter(validateQuestions.match).length,
  };
};

it('posts an attempt once, closes the questions and fetches the result', async () => {
  const { send, untilSent, stack, sent, connect, queued } = await start(['Questions']);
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
  expect(stack.map(({ name }) => name)).toEqual(['Step']);
  expect(sent(fetchStep).at(-1)).toEqual(fetchStep(104, STEP, true, false));
});

it('keeps the questions open after a failed post, and lets the learner send again', async () => {
  const { send, untilSent, stack, toast } = await start(['Questions']);
  answerPost({ drop: true });
  send();
  await untilSent();
  expect(toast).toHaveBeenCalledTimes(1);
  expect(stack).toHaveLength(2);

  answerPost(ACCEPTED);
  send();
  await waitFor(() => expect(stack).toHaveLength(1));
});

it('does not close or reload what the learner opened during the post', async () => {
  const { store, send, untilSent, stack, sent } = await start(['Questions']);
  answerPost({ ...ACCEPTED, delay: 100 });
  send();
  store.dispatch(stopStepTracking(STEP));
  stack.splice(1, 1, { key: 'other', name: 'Questions', params: { stepId: 10405 } });
  await untilSent();

  expect(stack).toHaveLength(2);
  expect(sent(fetchStep)).toHaveLength(1);
  expect(sent(storeStep)).toHaveLength(2);
});

it.each([true, false])('closes the camera and then the questions (online: %s)', async isConnected => {
  const { send, stack, connect } = await start(['Questions', 'ExamCamera']);
  answerPost(ACCEPTED);
  connect(isConnected);
  send();
  await waitFor(() => expect(stack).toHaveLength(2));
  await waitFor(() => expect(stack).toHaveLength(1));
});

it('keeps answers given offline queued until the server has them', async () => {
  const { send, connect, stack, isQueued, queued, notify, toast } = await start(['Questions']);
  connect(false);
  send();
  send();
  expect([stack.length, isQueued(), queued()]).toEqual([1, true, 1]);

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
    expect.stringContaining('Your quiz answers'),
    expect.objectContaining({ userId: 42, trainingId: 104, stepId: STEP, type: 'quiz' }),
  ]);
  expect(toast).not.toHaveBeenCalled();
});

it('reports a refused replay and keeps the answers', async () => {
  const { store, send, connect, isQueued, queued, notify, toast } = await start(['Questions']);
  connect(false);
  send();
  answerPost(REFUSED);
  connect(true);
  await waitFor(() => expect(queued()).toBe(0));

  expect(isQueued()).toBe(false);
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
    expect(queued()).toBe(0);
  });
  expect([posts().length, isQueued(), toast.mock.calls.length]).toEqual([3, false, 1]);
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
  const { send, untilSent, stack, toast } = await start(['Questions'], before);
  answerPost({ reply: json({}) });
  answerContent(after);
  send();
  await untilSent();
  expect([stack.length, toast.mock.calls.length]).toEqual(isPosted ? [1, 0] : [2, 1]);
});

it.each([
  ['sends the answers again', FIRST, 2],
  ['does not repeat a post that had arrived', { ...FIRST, timespent: 42 }, 1],
])('after a kill during an online post, the next start %s', async (_case, lastResult, postCount) => {
  const killed = await start(['Questions'], FIRST);
  answerPost({ drop: true });
  killed.send();
  const { steps, quizz_answers, offlineQueue } = killed.store.getState();
  await killed.untilSent();
  expect(killed.queued()).toBe(0);

  const { store } = await startSignedIn();
  store.dispatch(storeRestored({ steps, quizz_answers, offlineQueue }));
  expect(store.getState().steps.items[STEP]?.isQueued).toBe(true);
  answerContent(lastResult);
  answerPost(ACCEPTED);
  store.dispatch(goOnline());
  await waitFor(() => expect(killed.notify).toHaveBeenCalled());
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

it.each([
  ['does not post the same answers twice', 'yes', 1],
  ['posts answers that were changed', 'no', 2],
])('sending by hand after a lost response %s', async (_case, value, postCount) => {
  const { store, send, untilSent, stack } = await start(['Questions'], FIRST);
  answerPost({ drop: true });
  send();
  await untilSent();

  answerContent({ ...FIRST, timespent: 42 });
  answerPost(ACCEPTED);
  store.dispatch(storeInitialAnswers(STEP, { 7: { type: 'yesno', value } }));
  store.dispatch(validateQuestions(104, STEP, 'quiz', 50));
  await waitFor(() => expect(stack).toHaveLength(1));
  expect(posts()).toHaveLength(postCount);
});
