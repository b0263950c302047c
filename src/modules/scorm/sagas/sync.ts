/*
 * Sends what was played offline to the server and settles the item by the answer. A request marks
 * the item as queued and puts an action in the offline queue; the handler of that action first
 * publishes older online values of the same step, then posts, then stores the verdict. NO_VERDICT
 * means that nothing was decided: the item stays queued with its values for another try. Any other
 * answer to the post takes the entry out and clears both flags, and only then can a further
 * synchronisation be requested.
 */
import { api } from '#/core/api/api';
import { isVerdict } from '#/core/api/ApiClient';
import { getSetting } from '#/core/config/buildSettings';
import { i18n } from '#/core/i18n/i18n';
import { userIdSelector } from '#/core/profile/profileSelectors';
import { isBlank } from '#/core/records';
import { NotificationService } from '#/core/services/NotificationService';
import { call, delay, put, race, type Saga, select, spawn, take } from '#/core/store/effects';
import {
  goOffline,
  goOnline,
  hasQueuedEntriesSelector,
  leaveQueue,
  ownEntriesSelector,
  type QueueableAction,
  type QueueEntry,
  stepOf,
} from '#/core/store/offlineQueue';
import { NO_VERDICT } from '#/core/store/offlineReplay';
import { primaryColorSelector } from '#/kit/theme/customization';
import { type Id, refreshTraining, stepSelector, trainingTitleSelector } from '#/modules/learning';

import {
  resetScormData,
  sendOfflineInfoToServer,
  sendOnlineData,
  storeScormItemQueuedState,
  storeScormItemSyncState,
} from '../actions';
import { formatScormData } from '../formatters';
import {
  hasUnsentValuesSelector,
  isQueuedSelector,
  offlineInfoSelector,
  scormContentSelector,
  scormItemByPropsSelector,
  scormStepIdsSelector,
  scormUserstepstateIdSelector,
} from '../selectors';
import type { ScormDataResponse, ScormItem } from '../types';
import { dropDownload } from './downloadedCopy';
import { playedStepOf, publishValues, RESEND_PAUSE, STORING_TIME } from './onlineReports';
import { openPlayers } from './openPlayers';

/**
 * After these answers a retry cannot help, so the download is dropped; after other refusals the
 * values stay in the item.
 */
const STATE_GONE = ['uss_not_found', 'invalid_uss'];

/** Some networks block the topic service without refusing the connection. */
const TOPIC_TIME_LIMIT = 5000;

/** A synchronisation that is already queued sends whatever the item holds when it runs. */
export function* requestSync(trainingId: Id, stepId: Id): Saga {
  // The flag stays set after NO_VERDICT, so a save between two tries adds no second entry.
  if (yield* select(isQueuedSelector, { stepId })) return;
  yield* put(storeScormItemQueuedState(stepId, true));
  yield* put(sendOfflineInfoToServer(trainingId, stepId));
}

export function* syncUnsentValues(stepId: Id): Saga {
  if (!(yield* select(hasUnsentValuesSelector, { stepId }))) return;
  const content = yield* select(scormContentSelector, { stepId });
  yield* requestSync(content?.idtraining ?? 0, stepId);
}

function* announceSync(trainingId: Id, stepId: Id): Saga {
  if (getSetting('enableRemoteNotifications')) {
    const stepTitle = (yield* select(stepSelector, stepId))?.title ?? '';
    const data = {
      userId: (yield* select(userIdSelector)) ?? undefined,
      trainingId,
      title: yield* select(trainingTitleSelector, trainingId),
      type: 'scorm_sync',
    };
    const [title, body] = [
      i18n.t('scorm_sync_title', { stepTitle }),
      i18n.t('scorm_sync_body', { stepTitle }),
    ];
    const color = yield* select(primaryColorSelector);
    // Spawned, so that the refresh neither waits for the notification nor fails with it.
    yield* spawn(() => NotificationService.createAndDisplayNotification(title, body, data, undefined, color));
  }
  yield* put(refreshTraining(trainingId, { silent: true }));
}

/**
 * Null stands for a refusal, which ends the try. A blank body proves neither success nor refusal,
 * so it counts as undecided, like an error without a verdict.
 */
function* postOfflineInfo(stepId: Id): Saga<ScormDataResponse | null | typeof NO_VERDICT> {
  const { userstepstateId, ...fields } = (yield* select(offlineInfoSelector, { stepId })) ?? {};
  try {
    const response = yield* api.post<ScormDataResponse | null | false>(
      `/scormitems/syncFromMobile/${userstepstateId}`,
      fields,
    );
    // This endpoint refuses with `false`.
    if (response === false) return null;
    return isBlank(response) ? NO_VERDICT : response;
  } catch (error) {
    console.warn('Failed to synchronise the SCORM data', error);
    return isVerdict(error) ? null : NO_VERDICT;
  }
}

function* storeVerdict(stepId: Id, sent: ScormItem, response: ScormDataResponse | null): Saga {
  // A new download may have replaced the item meanwhile.
  if ((yield* select(scormUserstepstateIdSelector, stepId)) !== sent.userstepstateId) return;
  if (response?.success) yield* put(resetScormData(stepId, formatScormData(response.data), sent));
  else if (STATE_GONE.includes(response?.error_message ?? '')) yield* dropDownload(stepId);
}

/**
 * Has no limit of its own: the race in the caller ends it.
 */
function* untilPublished(entry: ReturnType<typeof sendOnlineData>): Saga {
  while ((yield* publishValues(entry)) === NO_VERDICT) yield* delay(RESEND_PAUSE);
}

/**
 * Queued values of earlier online play go first, or they would overwrite the newer ones later. If only the topic is
 * down, they must not hold back the learner's results: returns their entry, to be dropped once those have arrived.
 */
function* sendOlderValues(sync: QueueableAction): Saga<QueueEntry | undefined> {
  for (const entry of yield* select(ownEntriesSelector)) {
    // Entries behind the synchronisation are newer and are sent after it.
    if (entry.meta.entryId === sync.meta?.entryId) return undefined;
    if (!sendOnlineData.match(entry) || playedStepOf(entry) !== stepOf(sync)) continue;
    // Failed tries repeat within the 5000 ms; then the race cancels whichever one is under way.
    const { isLate } = yield* race({ sent: untilPublished(entry), isLate: delay(TOPIC_TIME_LIMIT) });
    if (isLate) return entry;
    yield* put(leaveQueue(entry));
    yield* delay(STORING_TIME);
  }
}

export function* syncSaga(
  action: ReturnType<typeof sendOfflineInfoToServer>,
): Saga<typeof NO_VERDICT | void> {
  const { trainingId, stepId } = action.payload;
  const undelivered = yield* sendOlderValues(action);
  // Read before the post, so that storeVerdict can compare the item that was sent with the one
  // present when the answer arrives.
  const sent = yield* select(scormItemByPropsSelector, { stepId });
  if (!sent) return;

  yield* put(storeScormItemSyncState(stepId, true));
  const response = yield* call(postOfflineInfo, stepId);
  if (response === NO_VERDICT) {
    // Only the syncing flag is cleared; the item remains queued.
    yield* put(storeScormItemSyncState(stepId, false));
    return NO_VERDICT;
  }
  try {
    // The newer values have arrived, so the older ones must not be published after them. A refusal
    // leaves their entry in the queue.
    if (response?.success && undelivered) yield* put(leaveQueue(undelivered));
    yield* storeVerdict(stepId, sent, response);
  } finally {
    // In `finally`, because a queued flag left behind would make requestSync skip this item from
    // then on.
    yield* put(leaveQueue(action));
    yield* put(storeScormItemQueuedState(stepId, false));
    yield* put(storeScormItemSyncState(stepId, false));
  }
  // Refused values are still in the item; going on would send them again at once, in a loop.
  if (!response?.success) return;
  // Values written during the request start a new synchronisation. This must come after the queued
  // flag is cleared, or requestSync would return early.
  if (!openPlayers.has(stepId)) yield* syncUnsentValues(stepId);
  yield* announceSync(trainingId, stepId);
}

/** Picks up the items of an app that was killed in the player or in a synchronisation. */
export function* recoverItemsSaga(): Saga {
  // Start-up reads the connection next.
  yield* take([goOnline.type, goOffline.type]);
  for (const stepId of yield* select(scormStepIdsSelector)) {
    const isQueued = yield* select(hasQueuedEntriesSelector, stepId, sendOfflineInfoToServer.type);
    // A flag without a queue entry would block requestSync, so it is set from the queue before
    // syncUnsentValues relies on it.
    yield* put(storeScormItemQueuedState(stepId, isQueued));
    yield* syncUnsentValues(stepId);
  }
}
