import { api } from '#/core/api/api';
import type { ServerList } from '#/core/api/values';
import { rememberRoute } from '#/core/navigation/currentRoute';
import { NavigationService } from '#/core/navigation/NavigationService';
import { isBlank } from '#/core/records';
import { Analytics } from '#/core/services/Analytics';
import { rememberSession } from '#/core/session/AuthSession';
import { isConnectedSelector } from '#/core/store/connection';
import {
  put,
  type Saga,
  select,
  takeLatest,
  takeLeadingPerKey,
  type WatcherList,
} from '#/core/store/effects';
import { fetchOrUseStored, withFailureToast, withFailureWarning } from '#/core/store/failures';
import { storeFlag, withFlag, withSharedFlags } from '#/core/store/flags';
import { waitForIdle } from '#/core/store/idle';
import { rememberRequest } from '#/core/store/lateResponses';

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
  const mayReplace = rememberRequest();
  const reply = yield* api.get<ServerList<ServerPendingEvaluation>>(
    '/trainingevaluations/getOnHoldEvaluations',
  );
  const { list, items } = formatPendingEvaluations(reply);
  if (mayReplace('pending evaluations')) yield* put(storePendingEvaluations(list, items));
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

/**
 * Posts that the server may have recorded although they failed, by evaluation id. If they turn out to be recorded,
 * the forced evaluation still has to be removed. Each function tells whether the session is still the same.
 */
const unconfirmedPosts = new Map<number, () => boolean>();

const removeForcedEvaluation = (evaluationId: number) =>
  withFailureWarning(
    'Failed to remove the forced evaluation',
    api.post('/trainingevaluations/removeForcedEvaluation', { trainingEvaluationId: evaluationId }),
  );

function* getEvaluation(evaluationId: number) {
  return formatEvaluation(
    yield* api.get<ServerEvaluation>(`/trainingevaluations/getEvaluation/${evaluationId}`),
  );
}

function* fetchStoreEvaluation(evaluationId: number): Saga {
  const mayReplace = rememberRequest();
  const { name, trainingName, questions, isCorrected } = yield* getEvaluation(evaluationId);
  if (isCorrected && unconfirmedPosts.get(evaluationId)?.()) {
    unconfirmedPosts.delete(evaluationId);
    yield* removeForcedEvaluation(evaluationId);
  }
  if (mayReplace(`evaluation ${evaluationId}`))
    yield* put(storeEvaluation(evaluationId, name, trainingName, questions, isCorrected));
}

const refetchEvaluation = (evaluationId: number) =>
  withFailureWarning('Failed to fetch the evaluation', fetchStoreEvaluation(evaluationId));

/** Returns whether the evaluation can be shown. */
function* loadEvaluation(evaluationId: number): Saga<boolean> {
  yield* waitForIdle();
  if (yield* select(isConnectedSelector)) return yield* refetchEvaluation(evaluationId);
  return (yield* select(evaluationLastFetchDateSelector, evaluationId)) !== null;
}

function* postAnswers(evaluationId: number): Saga {
  const answers = yield* select(postAnswersSelector, evaluationId);
  const isSentAgain = unconfirmedPosts.get(evaluationId)?.();
  unconfirmedPosts.set(evaluationId, rememberSession());
  const reply = yield* api.post(`/usertrainingevaluations/postUserAnswers/${evaluationId}`, answers);
  if (isBlank(reply) && !(yield* getEvaluation(evaluationId)).isCorrected)
    throw new Error('The answers were not recorded');
  unconfirmedPosts.delete(evaluationId);
  if (reply !== 'already_exist' || isSentAgain) yield* removeForcedEvaluation(evaluationId);
}

function* sendEvaluation(evaluationId: number): Saga {
  const isStillOnTop = rememberRoute();
  if (!(yield* withFailureToast('Failed to post the evaluation', postAnswers(evaluationId)))) return;
  if (isStillOnTop()) {
    yield* put(fetchEvaluation(evaluationId));
    NavigationService.goBack();
  } else {
    // By now the loading flags may belong to another evaluation.
    yield* refetchEvaluation(evaluationId);
  }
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
  takeLatest(fetchEvaluation, action => withSharedFlags(FLAGS, () => loadEvaluation(evaluationIdOf(action)))),
  takeLeadingPerKey(postEvaluation, evaluationIdOf, action =>
    withFlag(FLAGS.posting, sendEvaluation(evaluationIdOf(action))),
  ),
  takeLatest(fetchPendingEvaluations, () => withFlag(FLAGS.listLoading, loadPendingEvaluations())),
  takeLatest(refreshPendingEvaluations, () => withFlag(FLAGS.listRefreshing, reloadPendingEvaluations())),
  takeLatest(checkMandatoryQuestions, checkMandatoryQuestionsSaga),
];
