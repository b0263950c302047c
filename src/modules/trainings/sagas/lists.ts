import { api } from '#/core/api/api';
import { TYPE_IMAGE } from '#/core/media/fileUtils';
import { downloadFiles } from '#/core/media/mediaActions';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select } from '#/core/store/effects';
import { withErrorFlag, withFailureToast, withFailureWarning } from '#/core/store/failures';
import { withFlag } from '#/core/store/flags';
import { repeatChanges } from '#/core/store/lateResponses';
import {
  type FiltersOptionsResponse,
  formatFiltersOptions,
  formatTrainings,
  type ProgressKey,
  storeTraining,
  storeTrainingFilters,
  storeTrainingItems,
  storeTrainings,
  type TrainingListResponse,
  trainingsListSelector,
} from '#/modules/learning';

import { FLAGS, getProgressFlags } from '../constants';

const LIST_PATH = '/mobiles/getOnGoingtrainings';
const PROGRESS_KEYS: ProgressKey[] = ['not_started', 'in_progress', 'completed'];

/** A training that was fetched while its list loads has the newer progress. */
const keepFetchedTrainings = (loadList: Saga) => repeatChanges([storeTraining], loadList);

function* fetchList(progress: ProgressKey): Saga {
  const query = { trainingStatusType: progress, withTrainingPath: 1, withCategories: 1 };
  const response = yield* api.get<TrainingListResponse>(LIST_PATH, query);
  const { items, list, images } = formatTrainings(response, progress);
  yield* put(storeTrainings(items, list));
  yield* put(downloadFiles(TYPE_IMAGE, 'home', images));
}

export function* loadList(progress: ProgressKey, stateFlag: 'loading' | 'refreshing'): Saga {
  if (!(yield* select(isConnectedSelector))) return;
  if (!PROGRESS_KEYS.includes(progress)) {
    console.warn(`The progress "${progress}" is not one of ${PROGRESS_KEYS.join(', ')}`);
    return;
  }
  const flags = getProgressFlags(progress);
  yield* withFlag(flags[stateFlag], withErrorFlag(flags.error, keepFetchedTrainings(fetchList(progress))));
}

function* updateListedTrainings(): Saga {
  const { items } = formatTrainings(yield* api.get<TrainingListResponse>(LIST_PATH));
  const listed = new Set(yield* select(trainingsListSelector));
  const known = Object.entries(items).filter(([id]) => listed.has(Number(id)));
  yield* put(storeTrainingItems(Object.fromEntries(known)));
}

export function* refreshListsInBackground(): Saga {
  if (!(yield* select(isConnectedSelector))) return;
  yield* withFlag(
    FLAGS.backgroundRefreshing,
    withFailureWarning('Failed to refresh the trainings', keepFetchedTrainings(updateListedTrainings())),
  );
}

function* fetchFiltersOptions(): Saga {
  const response = yield* api.get<FiltersOptionsResponse | null>('/mobiles/getTrainingFiltersOptions');
  yield* put(storeTrainingFilters(formatFiltersOptions(response)));
}

export function* loadFiltersOptions(): Saga {
  if (!(yield* select(isConnectedSelector))) return;
  yield* withFlag(
    FLAGS.filtersLoading,
    withFailureToast('Failed to fetch the training filters', fetchFiltersOptions()),
  );
}
