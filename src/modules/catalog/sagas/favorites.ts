import { api } from '#/core/api/api';
import { Analytics } from '#/core/services/Analytics';
import { rememberSession } from '#/core/session/AuthSession';
import { put, type Saga, select } from '#/core/store/effects';
import { withFailureToast } from '#/core/store/failures';

import { changeFavoriteTrainingState } from '../actions';
import { homeFavoritesListSelector, isFavoriteSelector, trainingsListSelector } from '../selectors/lists';
import type { FavoriteAct, FavoritesOrder } from '../types';
import type { TrainingAction } from './training';

/** The changes that are on screen but not yet confirmed, and what is needed to undo them. */
interface Queue {
  changes: { trainingId: number; act: FavoriteAct }[];
  /** What the server last accepted, by training id. */
  accepted: Map<number, FavoriteAct>;
  order: FavoritesOrder;
  isSameSession: () => boolean;
}

const EVENTS = { favorite: 'FavoriteTraining', unfavorite: 'UnfavoriteTraining' };

let runningQueue: Queue | undefined;

const createQueue = (): Queue => ({
  changes: [],
  accepted: new Map(),
  order: { home: [], sectionList: [] },
  isSameSession: rememberSession(),
});

const union = (known: number[], current: number[]) => [...new Set([...known, ...current])];

function* enqueue(queue: Queue, trainingId: number, act: FavoriteAct): Saga {
  if (!queue.accepted.has(trainingId)) {
    queue.accepted.set(
      trainingId,
      (yield* select(isFavoriteSelector, trainingId)) ? 'favorite' : 'unfavorite',
    );
  }
  queue.order = {
    home: union(queue.order.home, yield* select(homeFavoritesListSelector)),
    sectionList: union(queue.order.sectionList, yield* select(trainingsListSelector)),
  };
  queue.changes.push({ trainingId, act });
  yield* put(changeFavoriteTrainingState(trainingId, act));
}

function* drain(queue: Queue): Saga {
  for (let change = queue.changes.shift(); change; change = queue.changes.shift()) {
    const { trainingId, act } = change;
    const isAccepted = yield* withFailureToast(
      'Failed to change a favorite',
      api.post(`/trainings/${act}Training/${trainingId}`),
    );
    if (!queue.isSameSession()) return;
    if (isAccepted) {
      queue.accepted.set(trainingId, act);
      Analytics.logEvent(EVENTS[act], { trainingId });
    }
    const accepted = queue.accepted.get(trainingId);
    const isLastChange = !queue.changes.some(later => later.trainingId === trainingId);
    // Also after a success: a list that was fetched meanwhile may have brought back the old state.
    if (accepted && isLastChange) yield* put(changeFavoriteTrainingState(trainingId, accepted, queue.order));
  }
}

/** Changes the store at once. The requests run one after another, so the server ends in the same state. */
function* changeFavorite(trainingId: number, act: FavoriteAct): Saga {
  if (runningQueue?.isSameSession()) return yield* enqueue(runningQueue, trainingId, act);
  const queue = createQueue();
  runningQueue = queue;
  try {
    yield* enqueue(queue, trainingId, act);
    yield* drain(queue);
  } finally {
    if (runningQueue === queue) runningQueue = undefined;
  }
}

export const favoriteTrainingSaga = ({ payload }: TrainingAction) =>
  changeFavorite(payload.trainingId, 'favorite');
export const unFavoriteTrainingSaga = ({ payload }: TrainingAction) =>
  changeFavorite(payload.trainingId, 'unfavorite');
