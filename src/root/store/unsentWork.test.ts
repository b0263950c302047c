import { api } from '#/core/api/api';
import { appCustomization } from '#/core/config/appCustomization';
import { NavigationService } from '#/core/navigation/NavigationService';
import { NotificationService } from '#/core/services/NotificationService';
import { handleLoginState, logOut } from '#/core/session/authActions';
import { storeConnectionState } from '#/core/store/connection';
import { goOffline, goOnline, keepUnsentWork } from '#/core/store/offlineQueue';
import {
  answerSelector,
  buildInitialAnswers,
  fetchStep,
  originalQuestionsSelector,
  saveAttachment,
  type SentAnswers,
  sentAnswersSelector,
  storeAnswer,
  storeInitialAnswers,
  storeSecondsLeft,
  storeSteps,
  validateQuestions,
} from '#/modules/learning';
import { isAttemptUnfinishedSelector } from '#/modules/quiz';
import { scormSagas } from '#/modules/scorm';
import { storeOfflineData, storeScormData } from '#/modules/scorm/actions';
import { stepSagas, stepTrackingSaga } from '#/modules/steps';
import { sendUserstepstate } from '#/modules/steps/tracking/actions';
import { loginSagas } from '#/root/sagas';

import { startStore } from '../../../tests/unit/runningStore';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { getLogin, json } from '../../../tests/unit/session';
import { until } from '../../../tests/unit/until';

jest.mock('#/kit/theme/fonts', () => ({ loadFont: async () => {} }));

const sandbox = startTestSandbox();
beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());

const [TEXT, QUIZ, SCORM] = [10801, 10404, 11001];
const QUIZ_CONTENT = `/step_quiz/${QUIZ}`;
const ANSWERS = '/step_quiz/validateQuiz';
const LOCATION = 'cmi.core.lesson_location';

const start = async () => {
  const { store, run } = startStore([...loginSagas, ...stepSagas, ...stepTrackingSaga, ...scormSagas]);
  const { dispatch, getState } = store;
  const connect = (isConnected: boolean) => {
    dispatch(storeConnectionState(isConnected));
    dispatch(isConnected ? goOnline() : goOffline());
  };
  const signIn = async (username = 'learner', change = {}) => {
    dispatch(handleLoginState({ ...(await getLogin(username)), ...change }));
    await until(() => !getState().flags.SIGN_IN_LOADING);
  };
  await signIn();
  return {
    dispatch,
    getState,
    connect,
    signIn,
    signedOut: () => until(() => getState().authentication.accessToken === null),
    allSent: () => until(() => getState().offlineQueue.queue.length === 0),
    /** Offline, the learner answers a quiz, reads a text and leaves the app in a SCORM package. */
    workOffline: async (copyAnswers = (answers: SentAnswers) => answers) => {
      const pending = { state: 'pending', date: '2026-01-01 10:00:00' };
      await run(() => api.post(`/userstepstates/UniqueUSS/${SCORM}`, pending)).result;
      dispatch(fetchStep(104, QUIZ, true, false));
      await until(() => getState().flags.STEP_LOADING === false);
      dispatch(storeSteps({ [SCORM]: { title: 'Safe lifting' } }));
      dispatch(storeInitialAnswers(QUIZ, buildInitialAnswers(originalQuestionsSelector(getState(), QUIZ))));

      connect(false);
      const answers = copyAnswers(sentAnswersSelector(getState(), QUIZ));
      dispatch(validateQuestions(104, QUIZ, 'quiz', 42, answers));
      dispatch(sendUserstepstate(TEXT, 'text', 108));
      dispatch(storeScormData(SCORM, 70011001, {}));
      dispatch(storeOfflineData(SCORM, { [LOCATION]: '2' }));
    },
  };
};

const received = () => ({
  quiz: sandbox.control.requests(ANSWERS).length,
  text: sandbox.control.requests(`/userstepstates/UniqueUSS/${TEXT}`).length,
  scorm: sandbox.control.scormValues('learner', SCORM)[LOCATION],
});
const ALL = { quiz: 1, text: 1, scorm: '2' };

it('sends unsent work once after the next sign-in, although a colleague used the phone in between', async () => {
  const notify = jest.spyOn(NotificationService, 'createAndDisplayNotification').mockResolvedValue();
  const { dispatch, getState, connect, signIn, workOffline, signedOut, allSent } = await start();
  await workOffline();
  // The answers arrive, but the session ends before the app learns it.
  sandbox.control.disturb({ path: ANSWERS, drop: true, isProcessed: true });
  const release = sandbox.control.hold({ path: QUIZ_CONTENT });
  connect(true);
  await until(() => sandbox.control.requests(QUIZ_CONTENT).length === 2);
  sandbox.control.revokeTokens();
  release();
  await signedOut();

  await signIn('jonas');
  expect(getState().offlineQueue.queue).toEqual([]);
  dispatch(logOut());
  await signedOut();
  expect(received()).toEqual({ quiz: 1, text: 0 });

  await signIn();
  expect(getState().steps.items[QUIZ]).toMatchObject({ isQueued: true, isAttemptOver: true });
  expect(getState().scorm.items[SCORM]).toMatchObject({ isQueued: true });
  await allSent();
  expect(received()).toEqual(ALL);
  await until(() => notify.mock.calls.length === 2);
  expect(notify.mock.calls.map(([title]) => title).join()).toContain('"Safe lifting"');
});

it('keeps unsent work through sign-ins that replace the session or fail half-way', async () => {
  const { dispatch, getState, connect, signIn, workOffline, signedOut, allSent } = await start();
  await workOffline();
  sandbox.control.disturb({ path: '/mobiles/getUserProfile', reply: json('{}', 500) });
  await signIn();
  await signedOut();
  // The learner opens a quiz before the company's settings fail.
  const failure = { path: '/companies/getCompanyInfos', reply: json('{}', 500) };
  const release = sandbox.control.hold(failure);
  sandbox.control.disturb(failure);
  const signingIn = signIn();
  await until(() => getState().profile.id);
  dispatch(storeInitialAnswers(10105, {}));
  release();
  await signingIn;
  await signedOut();
  await signIn('jonas');
  await signIn();
  connect(true);
  await allSent();
  expect(received()).toEqual(ALL);
});

it('drops only the results that the server refuses with every token, and stays signed in', async () => {
  const { getState, connect, workOffline, allSent } = await start();
  await workOffline();
  const path = `/userstepstates/UniqueUSS/${TEXT}`;
  sandbox.control.disturb({ path, reply: json('{"error":"gone"}', 404), times: 9 });
  connect(true);
  await allSent();
  // Once with the old token and once with a new one.
  expect(received()).toEqual({ quiz: 1, text: 2 });
  expect(getState().authentication.accessToken).not.toBeNull();
});

it.each([
  ['does not accept a new token yet', 'invalid_token'],
  ['refuses everything for a while', 'forbidden'],
])('keeps a result if the server %s', async (_, error) => {
  const { connect, signIn, workOffline, signedOut, allSent } = await start();
  await workOffline();
  const reply = json(JSON.stringify({ error }), 401);
  sandbox.control.disturb({ path: `/userstepstates/UniqueUSS/${TEXT}`, reply, times: 2 });
  sandbox.control.disturb({ path: '/mobiles/getCurrentUserLocale', reply });
  connect(true);
  await signedOut();
  await signIn();
  await allSent();
  expect(received()).toEqual({ ...ALL, text: 3 });
});

it.each([401, 403, 404])('keeps a result while a gateway answers everything with %i', async status => {
  const { getState, connect, workOffline, allSent } = await start();
  await workOffline();
  const reply = json('{"message":"Refused"}', status);
  for (const path of [`/userstepstates/UniqueUSS/${TEXT}`, '/mobiles/getCurrentUserLocale'])
    sandbox.control.disturb({ path, reply });
  connect(true);
  await allSent();
  expect(received()).toEqual({ quiz: 1, text: 2 });
  expect(getState().authentication.accessToken).not.toBeNull();
});

it('continues a half-answered exam after two lost sessions, which end its upload', async () => {
  const { dispatch, getState, signIn, signedOut, allSent } = await start();
  const EXAM = 11303;
  const load = async () => {
    dispatch(fetchStep(113, EXAM, true, false));
    await until(() => getState().flags.STEP_LOADING === false);
  };
  const loseSession = async () => {
    sandbox.control.revokeTokens();
    dispatch(fetchStep(113, EXAM, true, false));
    await signedOut();
  };
  await load();
  const questions = originalQuestionsSelector(getState(), EXAM);
  const answerId = questions[0]!.questionanswerId;
  const uploaded = { name: 'card.pdf', boxId: '8' };
  dispatch(storeInitialAnswers(EXAM, buildInitialAnswers(questions)));
  dispatch(storeAnswer(EXAM, answerId, 'Half'));
  dispatch(storeSecondsLeft(EXAM, 600));
  dispatch(saveAttachment(EXAM, answerId, 'document', uploaded));
  const recording = { uri: 'file:///answer.mp4' };
  dispatch(saveAttachment(EXAM, answerId, 'video', { ...recording, isLoading: true }));

  await loseSession();
  await signIn('jonas');
  expect(getState().quizz_answers).toEqual({});
  await signIn();
  await loseSession();
  await signIn();
  await load();
  expect(isAttemptUnfinishedSelector(getState(), EXAM)).toBe(true);
  const answer = { type: 'openchoice', value: 'Half', document: uploaded, video: recording };
  expect(answerSelector(getState(), EXAM, answerId)).toEqual(answer);
  expect(getState().steps.items[EXAM]?.secondsLeft).toBe(600);

  sandbox.control.disturb({ path: ANSWERS, reply: json('{"success":true}') });
  dispatch(validateQuestions(113, EXAM, 'exam', 9, sentAnswersSelector(getState(), EXAM)));
  await until(() => getState().steps.items[EXAM]?.isAttemptOver);
  await allSent();
  await loseSession();
  await signIn();
  expect(getState().quizz_answers).toEqual({});
});

it('drops unsent work when the learner signs out', async () => {
  const { dispatch, connect, signIn, workOffline, signedOut, getState } = await start();
  await workOffline();
  dispatch(storeInitialAnswers(10105, {}));
  // A refused renewal doesn't sign out during a sign-in.
  jest.spyOn(NavigationService, 'getCurrentScreen').mockReturnValueOnce('Login');
  dispatch(keepUnsentWork());
  dispatch(logOut());
  dispatch(logOut());
  await signedOut();
  connect(true);
  await signIn();
  expect([getState().offlineQueue.queue, getState().quizz_answers]).toEqual([[], {}]);
  expect(received()).toEqual({ quiz: 0, text: 0 });
});

it('keeps unsent work in a white-label build, where only a link names the server, but no answers without a copy', async () => {
  jest.replaceProperty(appCustomization.app, 'whiteLabel', true);
  const { connect, signIn, workOffline, allSent } = await start();
  await signIn('learner', { server: null });
  await workOffline(() => ({}));
  await signIn('learner', { server: 'aws' });
  connect(true);
  await allSent();
  expect(received()).toEqual({ ...ALL, quiz: 0 });
});
