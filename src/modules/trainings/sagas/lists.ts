import { api } from '#/core/api/api';
import { readList } from '#/core/api/values';
import { TYPE_IMAGE } from '#/core/media/fileUtils';
import { downloadFiles } from '#/core/media/mediaActions';
import { isConnectedSelector } from '#/core/store/connection';
import { put, type Saga, select, spawn } from '#/core/store/effects';
import { withErrorFlag, withFailureToast, withFailureWarning } from '#/core/store/failures';
import { fetchInTime } from '#/core/store/fetchInTime';
import { withFlag } from '#/core/store/flags';
import { rememberRequest, repeatChanges, requestWithChanges } from '#/core/store/lateResponses';
import {
  type FiltersOptionsResponse,
  formatFiltersOptions,
  formatTrainings,
  getProgressKey,
  type Id,
  type ProgressKey,
  storeTraining,
  storeTrainingFilters,
  storeTrainingItems,
  storeTrainings,
  tabTrainingIdsSelector,
  type TrainingListResponse,
  trainingsListSelector,
  type TrainingViewDetails,
} from '#/modules/learning';

import { FLAGS, getProgressFlags } from '../constants';

const LIST_PATH = '/mobiles/getOnGoingtrainings';
const PROGRESS_KEYS: ProgressKey[] = ['not_started', 'in_progress', 'completed'];

/**
 * A training that its tab's list no longer names moves to the tab of its stored progress, so that it can still be
 * found offline. If that is the same tab, the learner was withdrawn from it.
 */
function* moveMissingTrainings(progress: ProgressKey, missingIds: number[]): Saga {
  const stored = yield* select(state => state.trainings.items);
  const items = missingIds.map(trainingId => {
    const tab = getProgressKey(stored[trainingId]?.trainingProgress);
    return [trainingId, { trainingId, statusType: tab === progress ? null : tab }];
  });
  yield* put(storeTrainingItems(Object.fromEntries(items)));
}

function* fetchList(progress: ProgressKey): Saga {
  const mayReplace = rememberRequest();
  // The response may not name a training that is downloaded, and thereby listed, meanwhile.
  const earlierIds = yield* select(tabTrainingIdsSelector, progress);
  const query = { trainingStatusType: progress, withTrainingPath: 1, withCategories: 1 };
  const { response, changes } = yield* requestWithChanges(
    [storeTraining],
    api.get<TrainingListResponse>(LIST_PATH, query),
  );
  const listed = readList(response);
  // Per training, because one may have moved to another list meanwhile.
  const mayReplaceTraining = (trainingId: Id) => mayReplace(`listed training ${trainingId}`);
  const trainings = listed.filter(({ trainingId }) => mayReplaceTraining(trainingId));
  const { items, list, images } = formatTrainings(trainings, progress);
  yield* put(storeTrainings(items, list));
  const listedIds = listed.map(({ trainingId }) => Number(trainingId));
  const missingIds = earlierIds.filter(id => !listedIds.includes(id) && mayReplaceTraining(id));
  yield* moveMissingTrainings(progress, missingIds);
  // A training that was fetched while its list loads has the newer progress.
  for (const change of changes) if (items[Number(change.payload.trainingId)]) yield* put(change);
  yield* put(downloadFiles(TYPE_IMAGE, 'home', images));
}

function* fetchTab(progress: ProgressKey): Saga {
  const earlierIds = yield* select(tabTrainingIdsSelector, progress);
  yield* fetchList(progress);
  const stored = yield* select(state => state.trainings.items);
  if (!earlierIds.some(id => stored[id]?.statusType === null)) return;
  // A training that was started or finished elsewhere is in another list, whose tab may be open already. These requests
  // are spawned because the next pull cancels this saga, but no longer finds the training missing.
  for (const other of PROGRESS_KEYS.filter(key => key !== progress))
    yield* spawn(withFailureWarning, 'Failed to refresh the other trainings', fetchList(other));
}

/** Stores a training's details, which can move it to another tab. If that is empty, it may never have been loaded. */
export function* storeDetails(trainingId: Id, details: TrainingViewDetails['training']): Saga {
  const earlierTab = yield* select(state => state.trainings.items[trainingId]?.statusType);
  const tab = getProgressKey(details.trainingProgress);
  const isEmpty = (yield* select(tabTrainingIdsSelector, tab)).length === 0;
  // Requested before the training moves there, because a list that doesn't name it yet would remove it again.
  if (earlierTab && earlierTab !== tab && isEmpty)
    yield* spawn(withFailureWarning, 'Failed to load the new tab of a training', fetchTab(tab));
  yield* put(storeTraining(trainingId, details));
}

export function* loadList(progress: ProgressKey, stateFlag: 'loading' | 'refreshing'): Saga {
  if (!(yield* select(isConnectedSelector))) return;
  if (!PROGRESS_KEYS.includes(progress)) {
    console.warn(`The progress "${progress}" is not one of ${PROGRESS_KEYS.join(', ')}`);
    return;
  }
  const flags = getProgressFlags(progress);
  const isStored = (yield* select(tabTrainingIdsSelector, progress)).length > 0;
  // A pull waits for the server, so that its failure is shown.
  const mayShowStored = isStored && stateFlag === 'loading';
  const load = mayShowStored ? fetchInTime(() => fetchTab(progress)) : fetchTab(progress);
  yield* withFlag(flags[stateFlag], withErrorFlag(flags.error, load));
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
    withFailureWarning(
      'Failed to refresh the trainings',
      repeatChanges([storeTraining, storeTrainings], updateListedTrainings()),
    ),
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
