import { api } from '#/core/api/api';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { isBlank } from '#/core/records';
import { Analytics } from '#/core/services/Analytics';
import {
  put,
  type Saga,
  select,
  takeLatest,
  takeLatestPerKey,
  takeLeadingPerKey,
  type WatcherList,
} from '#/core/store/effects';
import { fetchOrUseStored, withFailureToast, withFailureWarning } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';

import {
  checkMandatoryQuestions,
  fetchEvaluation,
  fetchPendingEvaluations,
  postEvaluation,
  refreshPendingEvaluations,
  storeEvaluation,
  storePendingEvaluations,
} from './actions';
import { FLAGS } from './constants';
import {
  formatEvaluation,
  formatPendingEvaluations,
  type ServerEvaluation,
  type ServerPendingEvaluation,
} from './formatters';
import {
  evaluationLastFetchDateSelector,
  firstUnansweredMandatoryQuestionIndexSelector,
  pendingEvaluationsLastFetchDateSelector,
  postAnswersSelector,
} from './selectors';

function* fetchStorePendingEvaluations(): Saga {
  const reply = yield* api.get<ServerPendingEvaluation[]>('/trainingevaluations/getOnHoldEvaluations');
  const { list, items } = formatPendingEvaluations(reply);
  yield* put(storePendingEvaluations(list, items));
}

/** Never throws; on failure the list is unchanged. */
export function* fetchPendingEvaluationsSilently(): Saga {
  yield* withFailureWarning('The pending evaluations could not be fetched', fetchStorePendingEvaluations());
}

function* loadPendingEvaluations(): Saga {
  const lastFetchDate = yield* select(pendingEvaluationsLastFetchDateSelector);
  yield* fetchOrUseStored(FLAGS.listError, lastFetchDate !== null, fetchStorePendingEvaluations());
}

function* reloadPendingEvaluations(): Saga {
  const hasSucceeded = yield* withFailureToast(
    'Failed to refresh the evaluations',
    fetchStorePendingEvaluations(),
  );
  if (hasSucceeded) yield* put(storeFlag(FLAGS.listError, false));
}

function* getEvaluation(evaluationId: number) {
  return formatEvaluation(
    yield* api.get<ServerEvaluation>(`/trainingevaluations/getEvaluation/${evaluationId}`),
  );
}

function* fetchStoreEvaluation(evaluationId: number): Saga {
  const { name, trainingName, questions, isCorrected } = yield* getEvaluation(evaluationId);
  yield* put(storeEvaluation(evaluationId, name, trainingName, questions, isCorrected));
}

function* loadEvaluation(evaluationId: number): Saga {
  yield* waitForIdle();
  const lastFetchDate = yield* select(evaluationLastFetchDateSelector, evaluationId);
  yield* fetchOrUseStored(FLAGS.error, lastFetchDate !== null, fetchStoreEvaluation(evaluationId));
}

function* postAnswers(evaluationId: number): Saga {
  const answers = yield* select(postAnswersSelector, evaluationId);
  const reply = yield* api.post(`/usertrainingevaluations/postUserAnswers/${evaluationId}`, answers);
  if (reply === 'already_exist') return;
  if (isBlank(reply) && !(yield* getEvaluation(evaluationId)).isCorrected)
    throw new Error('The answers were not recorded');
  yield* withFailureWarning(
    'Failed to remove the forced evaluation',
    api.post('/trainingevaluations/removeForcedEvaluation', { trainingEvaluationId: evaluationId }),
  );
}

function* sendEvaluation(evaluationId: number): Saga {
  const isStillOnTop = rememberRoute();
  if (!(yield* withFailureToast('Failed to post the evaluation', postAnswers(evaluationId)))) return;
  yield* put(fetchEvaluation(evaluationId));
  if (isStillOnTop()) NavigationService.goBack();
  Analytics.logEvent('ValidateAnswers', { evaluationId });
  yield* fetchPendingEvaluationsSilently();
}

function* checkMandatoryQuestionsSaga({ payload }: ReturnType<typeof checkMandatoryQuestions>): Saga {
  const position = yield* select(firstUnansweredMandatoryQuestionIndexSelector, payload);
  if (position === undefined) payload.successCallback();
  else payload.errorCallback(position);
}

const evaluationIdOf = ({ payload }: { payload: { evaluationId: number } }) => payload.evaluationId;

export const evaluationsSagas: WatcherList = [
  // Per evaluation: the refetch after a slow post must not cancel the fetch of the one that is open by then.
  takeLatestPerKey(fetchEvaluation, evaluationIdOf, action =>
    withFlag(FLAGS.loading, loadEvaluation(evaluationIdOf(action))),
  ),
  takeLeadingPerKey(postEvaluation, evaluationIdOf, action =>
    withFlag(FLAGS.posting, sendEvaluation(evaluationIdOf(action))),
  ),
  takeLatest(fetchPendingEvaluations, () => withFlag(FLAGS.listLoading, loadPendingEvaluations())),
  takeLatest(refreshPendingEvaluations, () => withFlag(FLAGS.listRefreshing, reloadPendingEvaluations())),
  takeLatest(checkMandatoryQuestions, checkMandatoryQuestionsSaga),
];
