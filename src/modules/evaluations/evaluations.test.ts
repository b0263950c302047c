import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import * as currentRoute from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { Analytics } from '#/core/services/Analytics';
import { ToastService } from '#/core/services/ToastService';
import { storeConnectionState } from '#/core/store/connection';

import { Reply } from '../../../sandbox/http/reply';
import { renderScreen } from '../../../tests/unit/renderScreen';
import { startTestSandbox } from '../../../tests/unit/sandbox';
import { startSignedIn } from '../../../tests/unit/signedIn';
import {
  checkMandatoryQuestions,
  fetchEvaluation,
  postEvaluation,
  refreshPendingEvaluations,
  storeEvaluation,
  storeQuestionAnswer,
} from './actions';
import { FLAGS } from './constants';

const sandbox = startTestSandbox();
const posts = () => sandbox.control.requests('/usertrainingevaluations');
const removals = () => sandbox.control.requests('/trainingevaluations/removeForcedEvaluation');

const setUp = async () => {
  const { store } = await startSignedIn();
  jest.spyOn(console, 'warn').mockImplementation();
  const perform = async (action: ReturnType<typeof fetchEvaluation | typeof postEvaluation>) => {
    store.dispatch(action);
    await waitFor(() =>
      expect(store.getState().flags[FLAGS.posting] || store.getState().flags[FLAGS.loading]).toBe(false),
    );
  };
  await perform(fetchEvaluation(401));
  store.dispatch(storeQuestionAnswer(401, 4012, 2));
  return { store, perform, goBack: jest.spyOn(NavigationService, 'goBack').mockClear() };
};

it('posts untouched questions as blanks, and survives a failed removal', async () => {
  const { store, perform, goBack } = await setUp();
  const logEvent = jest.spyOn(Analytics, 'logEvent');
  sandbox.control.disturb({ path: '/trainingevaluations/removeForcedEvaluation', drop: true });
  await perform(postEvaluation(401));

  expect(posts()[0]?.body).toMatchObject({
    data: { answers: [{ answer: '0' }, { answer: '2' }, { answer: '' }] },
  });
  expect(store.getState().evaluations).toMatchObject({ list: [402], items: { 401: { isCorrected: true } } });
  expect(goBack).toHaveBeenCalledTimes(1);
  expect(logEvent).toHaveBeenCalledWith('ValidateAnswers', { evaluationId: 401 });
});

it('treats answers that the server already has as sent, and leaves another screen open', async () => {
  const { perform, goBack } = await setUp();
  await perform(postEvaluation(401));
  const remember = jest.spyOn(currentRoute, 'rememberRoute').mockReturnValue(() => false);
  await perform(postEvaluation(401));
  remember.mockRestore();
  expect([posts().length, removals().length, goBack.mock.calls.length]).toEqual([2, 1, 1]);
});

it('keeps the loader and the failure of an evaluation that was left away from the next one', async () => {
  const { store } = await startSignedIn();
  jest.spyOn(console, 'warn').mockImplementation();
  const flags = () => [FLAGS.loading, FLAGS.error].map(name => store.getState().flags[name]);
  const release = sandbox.control.hold({ path: '/trainingevaluations/getEvaluation/401', drop: true });
  store.dispatch(fetchEvaluation(401));
  await waitFor(() => expect(sandbox.control.requests('/trainingevaluations/getEval')).toHaveLength(1));
  store.dispatch(fetchEvaluation(402));
  await waitFor(() => expect(flags()).toEqual([false, false]));

  release();
  await waitFor(() => expect(console.warn).toHaveBeenCalled());
  expect(flags()).toEqual([false, false]);
});

it('does not reopen an answered evaluation with late responses to earlier requests', async () => {
  const { store } = await setUp();
  const path = '/trainingevaluations/get';
  const release = sandbox.control.hold({ path, isProcessed: true, times: 2 });
  store.dispatch(fetchEvaluation(401));
  store.dispatch(refreshPendingEvaluations());
  await waitFor(() => expect(sandbox.control.requests(path)).toHaveLength(3));
  store.dispatch(postEvaluation(401));
  const answered = { list: [402], items: { 401: { isCorrected: true } } };
  await waitFor(() => expect(store.getState().evaluations).toMatchObject(answered));

  release();
  await waitFor(() => expect(store.getState().flags[FLAGS.listRefreshing]).toBe(false));
  expect(store.getState().evaluations).toMatchObject(answered);
});

it.each([
  ['is dropped after it arrived', { drop: true, isProcessed: true }],
  [
    'is answered blank and cannot be read back',
    { reply: new Reply('', 'application/json'), isProcessed: true },
  ],
])('no longer forces an evaluation whose post %s, once it is sent again', async (_case, disturbance) => {
  const { perform } = await setUp();
  sandbox.control.disturb({ path: '/usertrainingevaluations', ...disturbance });
  sandbox.control.disturb({ path: '/trainingevaluations/getEvaluation', drop: true });
  await perform(postEvaluation(401));
  expect(removals()).toHaveLength(0);
  await perform(postEvaluation(401));
  expect([posts().length, removals().length]).toEqual([2, 1]);
});

it('no longer forces an evaluation whose post seemed to fail, once it turns out to be answered', async () => {
  const { perform } = await setUp();
  sandbox.control.disturb({ path: '/usertrainingevaluations', drop: true, isProcessed: true });
  await perform(postEvaluation(401));
  await perform(fetchEvaluation(401));
  await perform(fetchEvaluation(401));
  expect(removals()).toHaveLength(1);
});

it.each([
  ['fails', { drop: true }],
  ['gets a blank response and is not recorded', { reply: new Reply('', 'application/json') }],
])('keeps the answers and the screen when the post %s', async (_case, disturbance) => {
  const { store, perform, goBack } = await setUp();
  const toast = jest.spyOn(ToastService, 'showError').mockClear();
  sandbox.control.disturb({ path: '/usertrainingevaluations', ...disturbance });
  await perform(postEvaluation(401));
  expect(toast).toHaveBeenCalledTimes(1);
  expect(goBack).not.toHaveBeenCalled();
  expect(store.getState().evaluations.answers[401]).toEqual({ 4012: 2 });
});

it.each([
  ['begins blank', false, undefined],
  ['keeps the answers of a failed Send', true, { 4013: 'A long text' }],
])('"Let\'s go!" %s', async (_case, isSent, answers) => {
  const { store, toasts, currentRoute } = await renderScreen('EvaluationSummary', { evaluationId: 401 });
  const start = async () => fireEvent.press(await screen.findByRole('button', { name: "Let's go!" }));
  await start();
  store.dispatch(storeQuestionAnswer(401, 4013, 'A long text'));
  if (isSent) {
    sandbox.control.disturb({ path: '/usertrainingevaluations', drop: true });
    store.dispatch(postEvaluation(401));
    await waitFor(() => expect(toasts).toHaveLength(1));
  }
  await act(async () => NavigationService.navigationRef.goBack());
  expect(currentRoute()?.name).toBe('EvaluationSummary');
  await start();
  expect(store.getState().evaluations.answers[401]).toEqual(answers);
});

it('reports an error, and keeps the stored evaluation, when the response is not one', async () => {
  const { store, perform } = await setUp();
  sandbox.control.disturb({ path: '/trainingevaluations', reply: new Reply('{}', 'application/json') });
  await perform(fetchEvaluation(401));
  expect(store.getState().flags[FLAGS.error]).toBe(true);
  expect(store.getState().evaluations.items[401]?.questions).toHaveLength(3);
});

it('opens offline only an evaluation that was fetched before', async () => {
  const { store, perform } = await setUp();
  store.dispatch(storeConnectionState(false));
  await perform(fetchEvaluation(402));
  expect(store.getState().flags[FLAGS.error]).toBe(true);
  await perform(fetchEvaluation(401));
  expect(store.getState().flags[FLAGS.error]).toBe(false);
});

it('reports the first unanswered required question that can be answered', async () => {
  const { store } = await setUp();
  const questions = ['ranking', 'survey', 'evaluation', 'openchoice'].map((type, id) => ({
    id,
    type,
    isMandatory: true,
  }));
  store.dispatch(storeEvaluation(9, 'Name', 'Training', questions, false));
  store.dispatch(storeQuestionAnswer(9, 2, 7));
  const [validate, pointOut] = [jest.fn(), jest.fn()];
  store.dispatch(checkMandatoryQuestions(9, validate, pointOut));
  expect(pointOut).toHaveBeenCalledWith(3);
  expect(validate).not.toHaveBeenCalled();
});
