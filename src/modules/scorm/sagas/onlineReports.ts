import { api } from '#/core/api/api';
import { isVerdict } from '#/core/api/ApiClient';
import { isBlank } from '#/core/records';
import { call, delay, put, type Saga, select } from '#/core/store/effects';
import { leaveQueue, ownEntriesSelector, type QueueableAction } from '#/core/store/offlineQueue';
import { NO_VERDICT } from '#/core/store/offlineReplay';
import { withQueuedCopy } from '#/core/store/sagaFactories';
import type { RootState } from '#/core/store/state';
import { refreshTraining } from '#/modules/learning';

import {
  refreshScormDownload,
  scormUIOnlineError,
  scormUIOnlineSuccess,
  sendOnlineData,
  sendOnlineUI,
} from '../actions';
import { scormContentSelector } from '../selectors';
import { publish } from '../topic/publish';

export const RESEND_PAUSE = 1000;

/**
 * The platform reads the topic shortly after a report was published. Until then, newer values sent another way would be
 * overwritten, and reading the values back would return older ones.
 */
export const STORING_TIME = 1500;

/** The step whose online page sent the report; undefined for any other action. */
export const playedStepOf = (action: QueueableAction) => {
  if (sendOnlineUI.match(action)) return String(action.payload.stepId);
  return sendOnlineData.match(action) ? String(action.payload.playedStepId) : undefined;
};

/** Every step has a state and values of its own, although all values go to the same topic. */
const destinationOf = (action: QueueableAction) => `${action.type} ${playedStepOf(action)}`;

const isReplay = ({ meta }: QueueableAction) => Boolean(meta?.skipOptimist);

/** The queue and a synchronisation can be about to send the same entry. */
const isSentSelector = (state: RootState, { meta }: QueueableAction) =>
  Boolean(meta?.entryId) && !ownEntriesSelector(state).some(entry => entry.meta.entryId === meta?.entryId);

/** Settles when the destination's latest report has been tried. */
const latestTries = new Map<string, Promise<void>>();

/** Tries once, after earlier tries to the same destination, so that an older state cannot arrive last. */
function* tryInTurn(report: QueueableAction, send: () => Saga<unknown>): Saga<typeof NO_VERDICT | void> {
  const destination = destinationOf(report);
  const earlier = latestTries.get(destination);
  let end = () => {};
  latestTries.set(destination, new Promise(resolve => (end = resolve)));
  try {
    yield* call(() => earlier);
    if (yield* select(isSentSelector, report)) return;
    // A blank response may be a success or a lost request. Sending a report once more does no harm.
    if (!isBlank(yield* send())) return;
    yield* delay(RESEND_PAUSE);
    yield* send();
  } catch (error) {
    console.warn('Failed to send a SCORM report', error);
    if (!isVerdict(error)) return NO_VERDICT;
  } finally {
    end();
  }
}

/** Only the newest report to a destination is retried, since an older one would overwrite its values. */
function* sendReport(report: QueueableAction, attempt: Saga<unknown>): Saga<unknown> {
  if (isReplay(report)) return yield* attempt;
  for (const entry of yield* select(ownEntriesSelector)) {
    if (destinationOf(entry) === destinationOf(report)) yield* put(leaveQueue(entry));
  }
  return yield* withQueuedCopy(report, attempt);
}

function* putState(report: ReturnType<typeof sendOnlineUI>): Saga<unknown> {
  const { userstepstateId, data } = report.payload;
  const fields = {
    scormtype: data.scormtype || '12',
    state: data.state || '',
    success: data.success ?? '',
    score: data.score ?? 'null',
  };
  try {
    const response = yield* api.put(`/scormitems/putUserScormState/${userstepstateId}`, fields);
    yield* put(scormUIOnlineSuccess());
    return response;
  } catch (error) {
    // The player closes after five failed reports, not after five tries of the same one.
    if (!isReplay(report)) yield* put(scormUIOnlineError());
    throw error;
  }
}

/** What the server last received, by userstepstate id. A page repeats its report with every save. */
const latestResults = new Map<string, string>();

/** A new result may unlock the next element while the page is still open. */
function* deliverState(report: ReturnType<typeof sendOnlineUI>): Saga<typeof NO_VERDICT | void> {
  if ((yield* tryInTurn(report, () => putState(report))) === NO_VERDICT) return NO_VERDICT;
  const { userstepstateId, data } = report.payload;
  const result = JSON.stringify([data.state, data.success]);
  if (latestResults.get(String(userstepstateId)) === result) return;
  latestResults.set(String(userstepstateId), result);
  const content = yield* select(scormContentSelector, report.payload);
  if (content?.idtraining) yield* put(refreshTraining(content.idtraining, { silent: true }));
}

export const sendOnlineUISaga = (report: ReturnType<typeof sendOnlineUI>) =>
  sendReport(report, deliverState(report));

export const publishValues = (report: ReturnType<typeof sendOnlineData>) =>
  tryInTurn(report, () => call(publish, report.payload.topic, report.payload.message));

/** The values stay queued until the platform has stored them, so that the step's next visit waits for them. */
function* deliverValues(report: ReturnType<typeof sendOnlineData>): Saga<typeof NO_VERDICT | void> {
  if ((yield* publishValues(report)) === NO_VERDICT) return NO_VERDICT;
  yield* delay(STORING_TIME);
  // A newer report has taken this one's place in the queue, and will refresh the download.
  const isNewest = (yield* select(ownEntriesSelector)).some(({ payload }) => payload === report.payload);
  if (!isNewest) return;
  // Not only when the player closes: the app can be killed before, or the report can arrive later.
  yield* put(refreshScormDownload(report.payload.playedStepId));
}

export const sendOnlineDataSaga = (report: ReturnType<typeof sendOnlineData>) =>
  sendReport(report, deliverValues(report));
