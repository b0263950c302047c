import type { Store } from '@reduxjs/toolkit';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { api } from '#/core/api/api';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { RootParams } from '#/core/navigation/routes';
import { storeConnectionState } from '#/core/store/connection';
import { goOffline, goOnline } from '#/core/store/offlineQueue';
import { storeRestored } from '#/core/store/persistence';
import type { RootState } from '#/core/store/state';
import {
  answerSelector,
  type AnswerValue,
  type AttachmentType,
  displayOverlaySwipeAction,
  type ExamAttachment,
  type Id,
  originalQuestionsSelector,
  saveAttachment,
  sentAnswersSelector,
  stepContentSelector,
  stepSelector,
  storeAnswer,
  storeSecondsLeft,
  validateQuestions,
} from '#/modules/learning';

import { Reply } from '../../../../sandbox/http/reply';
import { renderNavigator, renderScreen } from '../../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../../tests/unit/sandbox';
import { startSignedIn } from '../../../../tests/unit/signedIn';
import { fetchAndStoreStep } from './fetchStep';

const sandbox = startTestSandbox();

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));

const openRoutes = () => NavigationService.navigationRef.getRootState()?.routes.map(({ name }) => name);

const switchConnection = ({ dispatch }: Store, isConnected: boolean) => {
  dispatch(storeConnectionState(isConnected));
  dispatch(isConnected ? goOnline() : goOffline());
};

/** Starts an attempt at a step. */
const startAnswering = async (params: RootParams['Step']) => {
  const app = await renderScreen('Step', params);
  app.store.dispatch(displayOverlaySwipeAction(false));
  await press("Let's go!");
  return {
    ...app,
    untilLoaded: () => waitFor(() => expect(app.store.getState().flags.STEP_LOADING).toBe(false)),
  };
};

/** Moves to the last question, beside the validation slide, and sends. */
const send = async () => {
  fireEvent((await screen.findAllByText(/^question \d+$/i)).at(-1)!, 'focus');
  await press('Send');
};

it.each([
  ['FullScreenVideo', { url: 'https://example.com' }, ['Step', 'FullScreenVideo']],
  ['ExamCamera', { trainingId: 101, stepId: 10105, answerId: 1 }, ['Step']],
] as const)('closes the questions of an accepted attempt below %s', async (name, params, remaining) => {
  const quiz = { trainingId: 101, stepId: 10105, stepType: 'quiz' };
  const { open, untilLoaded } = await startAnswering(quiz);
  const release = sandbox.control.hold({ path: '/step_quiz/validateQuiz' });
  await send();
  await open(name, params);
  expect(openRoutes()?.slice(-2)).toEqual(['Questions', name]);
  release();
  await waitFor(() => expect(openRoutes()).not.toContain('Questions'));
  expect(openRoutes()?.slice(-remaining.length)).toEqual(remaining);
  await untilLoaded();
});

const RANDOM_QUIZ = { trainingId: 104, stepId: 10407, stepType: 'randomquiz' };
const RANDOM_POST = '/step_randomquiz/validateQuiz';

it('posts the questions that an attempt started with, although the step was fetched again', async () => {
  const { run, untilLoaded } = await startAnswering(RANDOM_QUIZ);
  fireEvent.press((await screen.findAllByRole('radio'))[0]!);
  await run(() => fetchAndStoreStep(104, 10407)).result;
  await send();
  await waitFor(() => expect(openRoutes()).not.toContain('Questions'));
  const [post] = sandbox.control.requests(RANDOM_POST);
  expect(post?.body).toMatchObject({ questions: [{ response: 'yes' }, {}, {}] });
  await untilLoaded();
});

it.each([
  ['accepted', {}, 'Correction'],
  ['refused', { reply: new Reply('{}', 'application/json', 400) }, "Let's go!"],
])('offers no other attempt during a slow post that is %s', async (_outcome, response, button) => {
  const { untilLoaded } = await startAnswering(RANDOM_QUIZ);
  const release = sandbox.control.hold({ path: RANDOM_POST, ...response });
  await send();
  await act(async () => NavigationService.goBack());
  await screen.findByText('Pending submission');
  release();
  await screen.findByRole('button', { name: button });
  expect(screen.queryByText('Pending submission')).toBeNull();
  await untilLoaded();
});

it('shows the results of an accepted attempt although a page from before arrives late', async () => {
  const { open, untilLoaded } = await startAnswering(RANDOM_QUIZ);
  const page = '/step_randomquiz/10407';
  const accept = sandbox.control.hold({ path: RANDOM_POST });
  await send();
  await open('Home');
  const arrive = sandbox.control.hold({ path: page, isProcessed: true });
  await open('Step', RANDOM_QUIZ);
  await waitFor(() => expect(sandbox.control.requests(page)).toHaveLength(2));
  // The results are lost at first, which would otherwise replace the page at once.
  sandbox.control.disturb({ path: page, reply: new Reply('', 'text/plain', 503) });
  accept();
  await waitFor(() => expect(sandbox.control.requests(page)).toHaveLength(3));
  arrive();
  await screen.findByRole('button', { name: 'Correction' });
  await untilLoaded();
});

it('shows the results of an accepted attempt although another request for them fails', async () => {
  const { store, open, untilLoaded } = await startAnswering(RANDOM_QUIZ);
  const page = '/step_randomquiz/10407';
  const untilRequested = (times: number) =>
    waitFor(() => expect(sandbox.control.requests(page)).toHaveLength(times));
  const accept = sandbox.control.hold({ path: RANDOM_POST });
  await send();
  await open('Home');
  const arrive = sandbox.control.hold({ path: page, isProcessed: true });
  await open('Step', RANDOM_QUIZ);
  await untilRequested(2);
  const bringResults = sandbox.control.hold({ path: page });
  accept();
  await untilRequested(3);
  const fail = sandbox.control.hold({ path: page, reply: new Reply('', 'text/plain', 503) });
  arrive();
  await untilRequested(4);
  bringResults();
  await waitFor(() => expect(stepSelector(store.getState(), 10407)?.hasNewResult).toBe(false));
  fail();
  await untilLoaded();
  await screen.findByRole('button', { name: 'Correction' });
});

it('shows the results of an attempt although the response to its post was lost', async () => {
  const { store, toasts, untilLoaded } = await startAnswering(RANDOM_QUIZ);
  sandbox.control.disturb({
    path: RANDOM_POST,
    isProcessed: true,
    reply: new Reply('', 'text/plain', 504),
  });
  await send();
  await waitFor(() => expect(openRoutes()).not.toContain('Questions'));
  await untilLoaded();
  expect(stepContentSelector(store.getState(), 10407)).toMatchObject({ correction: true });
  expect([sandbox.control.requests(RANDOM_POST).length, toasts]).toEqual([1, []]);
});

it('sends the answers of a failed post later if the learner has left the questions', async () => {
  const { store, untilLoaded } = await startAnswering(RANDOM_QUIZ);
  fireEvent.press((await screen.findAllByRole('radio'))[0]!);
  const release = sandbox.control.hold({ path: RANDOM_POST, reply: new Reply('', 'text/plain', 503) });
  await send();
  await act(async () => NavigationService.goBack());
  release();
  await waitFor(() => expect(sandbox.control.requests(RANDOM_POST)).toHaveLength(2), { timeout: 10_000 });
  const [, resent] = sandbox.control.requests(RANDOM_POST);
  expect(resent?.body).toMatchObject({ questions: [{ response: 'yes' }, {}, {}] });
  await waitFor(() => expect(store.getState().offlineQueue.queue).toEqual([]));
  await untilLoaded();
});

it.each([
  ['quiz', 101, 10105],
  ['exam', 113, 11302],
  ['survey', 104, 10408],
])(
  'does not offer a %s again before it has the results of accepted answers',
  async (stepType, trainingId, stepId) => {
    const { store } = await renderScreen('Step', { trainingId, stepId, stepType });
    await screen.findByRole('button', { name: "Let's go!" });
    switchConnection(store, false);
    store.dispatch(validateQuestions(trainingId, stepId, stepType, 9));
    await screen.findByText('Pending submission');

    sandbox.control.disturb({ path: '/step_', reply: new Reply('{"success":true}', 'application/json') });
    const details = '/trainings/Training/getTrainingViewStepDetails';
    const loseConnection = sandbox.control.hold({ path: details, drop: true });
    switchConnection(store, true);
    await waitFor(() => expect(store.getState().offlineQueue.queue).toEqual([]));
    switchConnection(store, false);
    loseConnection();
    await waitFor(() => expect(store.getState().steps.items[stepId]?.isQueued).toBe(false));
    await screen.findByText('Pending submission');

    switchConnection(store, true);
    await waitFor(() => expect(screen.queryByText('Pending submission')).toBeNull());
  },
);

describe('a Send that got no answer', () => {
  const answerIn = ({ getState }: Store<RootState>) =>
    originalQuestionsSelector(getState(), 10407)[0]!.questionanswerId;

  /** Sends "yes" to the first question in vain, then changes it to "no" without sending. */
  const sendInVain = async () => {
    const app = await startAnswering(RANDOM_QUIZ);
    fireEvent.press((await screen.findAllByRole('radio'))[0]!);
    sandbox.control.disturb({ path: RANDOM_POST, reply: new Reply('', 'text/plain', 503) });
    await send();
    await waitFor(() => expect(app.toasts).toHaveLength(1));
    app.store.dispatch(storeAnswer(10407, answerIn(app.store), 'no'));
    return app;
  };
  const responses = () =>
    sandbox.control.requests(RANDOM_POST).map(({ body }) => Object(body).questions[0].response);

  it('is repeated by the queue once the learner has left the questions', async () => {
    const { store, untilLoaded } = await sendInVain();
    expect(store.getState().steps.items[10407]?.isAttemptOver).toBe(false);
    await act(async () => NavigationService.goBack());
    await screen.findByText('Pending submission');
    await waitFor(() => expect(store.getState().offlineQueue.queue).toEqual([]), { timeout: 10_000 });
    expect(responses()).toEqual(['yes', 'yes']);
    await untilLoaded();
  });

  it('is repeated at the next start if the app is killed on the questions', async () => {
    const killed = await sendInVain();
    const { steps, quizz_answers, offlineQueue } = killed.store.getState();
    const { store } = await startSignedIn();
    store.dispatch(storeRestored({ steps, quizz_answers, offlineQueue }));
    expect(store.getState().steps.items[10407]).toMatchObject({ isQueued: true, isAttemptOver: true });
    store.dispatch(goOnline());
    await waitFor(() => expect(store.getState().offlineQueue.queue).toEqual([]));
    expect(responses()).toEqual(['yes', 'yes']);
  });

  it('is replaced by the next one', async () => {
    const { store, untilLoaded } = await sendInVain();
    await send();
    await waitFor(() => expect(openRoutes()).not.toContain('Questions'));
    expect([responses(), store.getState().offlineQueue.queue]).toEqual([['yes', 'no'], []]);
    await untilLoaded();
  });
});

it('shows the results from another device once the learner has left the questions of a refused attempt', async () => {
  const { store, run, toasts } = await startAnswering({ trainingId: 104, stepId: 10406, stepType: 'quiz' });
  const { questions } = sentAnswersSelector(store.getState(), 10406);
  await run(() => api.post('/step_quiz/validateQuiz/10406', { questions, timespent: 5 })).result;
  await send();
  await waitFor(() => expect(toasts).toHaveLength(1));
  expect(openRoutes()).toContain('Questions');
  await act(async () => NavigationService.goBack());
  await screen.findByRole('button', { name: 'My answers' });
});

describe('an attempt that was left unfinished', () => {
  /** Answers the first question, goes back and presses the step's button. Returns the stored answer. */
  const reopen = async (
    params: RootParams['Step'],
    whileAway?: (store: Store<RootState>, answerId: Id) => void,
    value: AnswerValue = 'yes',
  ) => {
    const { store, untilLoaded } = await startAnswering(params);
    const { stepId } = params;
    const { questionanswerId } = originalQuestionsSelector(store.getState(), stepId)[0]!;
    const answer = () => answerSelector(store.getState(), stepId, questionanswerId);
    store.dispatch(storeAnswer(stepId, questionanswerId, value));
    await act(async () => NavigationService.goBack());
    whileAway?.(store, questionanswerId);
    await press("Let's go!");
    expect(openRoutes()).toContain('Questions');
    await untilLoaded();
    return answer();
  };

  it.each([
    ['quiz', 104, 10406, 'yes'],
    ['exam', 113, 11303, 'yes'],
    ['survey', 104, 10408, 1],
  ])('continues in a %s, with its uploads', async (stepType, trainingId, stepId, value) => {
    const startUpload = ({ dispatch }: Store, answerId: Id) =>
      dispatch(saveAttachment(stepId, answerId, 'video', { isLoading: true }));
    const answer = await reopen({ stepType, trainingId, stepId }, startUpload, value);
    expect(answer).toMatchObject({ value, video: { isLoading: true } });
  });

  it('continues although the pictures to pair were signed anew', async () => {
    const { store, run } = await startAnswering({ stepType: 'quiz', trainingId: 109, stepId: 10906 });
    store.dispatch(storeAnswer(10906, 1090601, 'yes'));
    await act(async () => NavigationService.goBack());
    await run(() => fetchAndStoreStep(109, 10906)).result;
    await press("Let's go!");
    expect(answerSelector(store.getState(), 10906, 1090601)?.value).toBe('yes');
  });

  it('begins again if its time is limited, unless the app was closed or a notification tapped', async () => {
    const exam = { stepType: 'exam', trainingId: 113, stepId: 11302 };
    const killed = await startAnswering(exam);
    killed.store.dispatch(storeAnswer(11302, 1130202, 'yes'));
    killed.store.dispatch(storeSecondsLeft(11302, 600));
    screen.unmount();
    const { steps, quizz_answers } = killed.store.getState();

    const { store, open } = renderNavigator(await startSignedIn());
    store.dispatch(storeRestored({ steps, quizz_answers }));
    const expectAttempt = async (answer: string, time: RegExp) => {
      await press("Let's go!");
      expect(answerSelector(store.getState(), 11302, 1130202)?.value).toBe(answer);
      expect(screen.getByRole('timer')).toHaveTextContent(time);
    };
    await open('Step', exam);
    await expectAttempt('yes', /^(10:00|09:5\d)$/);
    await act(async () => NavigationService.resetToMainAndNavigate('Step', exam, 'notification'));
    await expectAttempt('yes', /^(10:00|09:5\d)$/);
    await act(async () => NavigationService.goBack());
    await expectAttempt('', /^(20:00|19:5\d)$/);
  });
});

describe('an exam whose time runs out during an upload', () => {
  const POST = '/step_quiz/validateQuiz';

  const timeOut = async (isConnected = true) => {
    const app = await startAnswering({ trainingId: 113, stepId: 11303, stepType: 'exam' });
    const { dispatch, getState } = app.store;
    const answerId = originalQuestionsSelector(getState(), 11303)[0]!.questionanswerId;
    const save = (type: AttachmentType, attachment: ExamAttachment) =>
      dispatch(saveAttachment(11303, answerId, type, attachment));
    sandbox.control.disturb({ path: POST, reply: new Reply('{"success":true}', 'application/json') });
    dispatch(storeAnswer(11303, answerId, 'In time'));
    save('video', { isLoading: true, uri: 'file:///answer.mp4' });
    save('document', { isLoading: true });
    switchConnection(app.store, isConnected);
    dispatch(validateQuestions(113, 11303, 'exam', 60, sentAnswersSelector(getState(), 11303)));
    switchConnection(app.store, true);
    await waitFor(() => expect(openRoutes()).not.toContain('Questions'));
    await screen.findByText('Sync in Progress');
    return { ...app, save };
  };

  /** Returns the first answer of the only post. */
  const findPosted = async ({ getState }: Pick<Store<RootState>, 'getState'>) => {
    await waitFor(() => expect(getState().offlineQueue.queue).toEqual([]));
    const posts = sandbox.control.requests(POST);
    expect(posts).toMatchObject([{ body: { timespent: '60' } }]);
    return Object(posts[0]?.body).questions[0];
  };

  it.each(['online', 'offline'])('is sent once its files are there, if it ended %s', async connection => {
    const { store, save, open } = await timeOut(connection === 'online');
    await open('Home');
    save('video', { name: 'answer.mp4', fileId: 7 });
    expect(sandbox.control.requests(POST)).toEqual([]);
    save('document', { name: 'card.pdf', boxId: '8' });
    expect(await findPosted(store)).toMatchObject({ response: 'In time', videoanswer: '7', docanswer: '8' });
  });

  const WITHOUT_FILES = { id: '1130301', type: 'openchoice', response: 'In time' };

  it('is sent without the files if their uploads fail, even if its questions are gone', async () => {
    const { store, save } = await timeOut();
    const { steps } = store.getState();
    store.dispatch(
      storeRestored({ steps: { ...steps, items: { ...steps.items, 11303: { title: 'Exam' } } } }),
    );
    save('document', { isLoading: false });
    save('video', { isLoading: false, uri: 'file:///answer.mp4' });
    expect(await findPosted(store)).toEqual(WITHOUT_FILES);
  });

  it('is sent at the next start if the app is killed', async () => {
    const killed = await timeOut();
    const { steps, quizz_answers, offlineQueue } = killed.store.getState();
    const { store } = await startSignedIn();
    store.dispatch(storeRestored({ steps, quizz_answers, offlineQueue }));
    store.dispatch(goOnline());
    expect(await findPosted(store)).toEqual(WITHOUT_FILES);
  });
});
