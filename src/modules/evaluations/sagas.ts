import { api } from '#/core/api/api';
import { type Saga, put, type WatcherList } from '#/core/store/effects';

import { storePendingEvaluations } from './actions';
import { formatPendingEvaluations, type ServerPendingEvaluation } from './formatters';

/** Never throws; on failure the list is unchanged. */
export function* fetchPendingEvaluationsSilently(): Saga {
  try {
    const reply = yield* api.get<ServerPendingEvaluation[]>('/trainingevaluations/getOnHoldEvaluations');
    const { list, items } = formatPendingEvaluations(reply);
    yield* put(storePendingEvaluations(list, items));
  } catch (error) {
    console.warn('The pending evaluations could not be fetched', error);
  }
}

export const evaluationsSagas: WatcherList = [];
