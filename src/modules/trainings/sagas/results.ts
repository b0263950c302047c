import { api } from '#/core/api/api';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select } from '#/core/store/effects';
import { fetchOrUseStored, withFailureToast, withFailureWarning } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import { rememberRequest } from '#/core/store/lateResponses';
import {
  fetchResults as fetchResultsAction,
  formatRanking,
  formatResults,
  type Id,
  type Loose,
  type RankingResponse,
  type ResultsResponse,
  storeNbSkills,
  storeRanking,
  storeResults,
  trainingResultsLastFetchDateSelector,
} from '#/modules/learning';

import { getResultsFlags } from '../constants';

/** In milliseconds. */
const RESULTS_MAX_AGE = 180000;

type SubscriptionResults = Loose<{ results: ResultsResponse; ranking: RankingResponse; nbSkills: number }>;

/** Throws on failure; what was stored until then stays. */
export function* fetchResults(trainingId: Id): Saga {
  const mayReplace = rememberRequest();
  const { results, ranking, nbSkills } = yield* api.get<SubscriptionResults>(
    `/trainings/mobile/getTrainingSubscriptionResults/${trainingId}`,
  );
  if (!results) throw new Error('The response has no results');
  if (!mayReplace(`results of training ${trainingId}`)) return;
  yield* put(storeResults(trainingId, formatResults(results)));
  if (!ranking) throw new Error('The response has no ranking');
  yield* put(storeRanking(trainingId, formatRanking(ranking)));
  yield* put(storeNbSkills(trainingId, nbSkills ?? 0));
}

export function* loadResults(trainingId: Id): Saga {
  const { loading, error } = getResultsFlags(trainingId);
  const lastFetchDate = yield* select(trainingResultsLastFetchDateSelector, trainingId);
  yield* withFlag(loading, fetchOrUseStored(error, lastFetchDate !== null, fetchResults(trainingId)));
}

function* refetchResults(trainingId: Id): Saga {
  yield* fetchResults(trainingId);
  yield* put(storeFlag(getResultsFlags(trainingId).error, false));
}

export const reloadResults = (trainingId: Id) =>
  withFlag(
    getResultsFlags(trainingId).refreshing,
    withFailureToast('Failed to refresh the results', refetchResults(trainingId)),
  );

/** Stored results stay on screen and are refetched silently, when they are old or `forceUpdate` is set. */
export function* showResults(trainingId: Id, forceUpdate: boolean): Saga {
  const lastFetchDate = yield* select(trainingResultsLastFetchDateSelector, trainingId);
  if (lastFetchDate === null) {
    yield* put(fetchResultsAction(trainingId));
    return;
  }
  const isDue = forceUpdate || Date.now() - lastFetchDate >= RESULTS_MAX_AGE;
  if (isDue && (yield* select(isConnectedSelector))) {
    yield* withFailureWarning('Failed to update the results', refetchResults(trainingId));
  }
}
