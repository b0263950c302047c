import { api } from '#/core/api/api';
import { isBlank } from '#/core/records';
import { call, delay, put, type Saga, select } from '#/core/store/effects';
import { leaveQueue, ownEntriesSelector, type QueueableAction } from '#/core/store/offlineQueue';
import { withQueuedCopy } from '#/core/store/sagaFactories';

import { scormUIOnlineError, scormUIOnlineSuccess, sendOnlineData, sendOnlineUI } from '../actions';
import { publish } from '../topic/publish';

const RETRY_PAUSES = [1000, 5000, 20_000];

const destinationOf = (action: QueueableAction) => {
  if (sendOnlineUI.match(action)) return String(action.payload.userstepstateId);
  return sendOnlineData.match(action) ? action.payload.topic : undefined;
};

/** A blank response may be a success or a lost request. Sending a report once more does no harm. */
function* tryToSend(send: () => Saga<unknown>): Saga<'sent' | 'blank' | 'failed'> {
  try {
    return isBlank(yield* send()) ? 'blank' : 'sent';
  } catch (error) {
    console.warn('Failed to send a SCORM report', error);
    return 'failed';
  }
}

/** The newest report to each destination. */
const newestReports = new Map<string | undefined, QueueableAction>();

/**
 * Nothing follows a visit's last report to make up for its failure, so the newest one is retried, also after a
 * restart. An older one is not, since it would overwrite newer values.
 */
function* sendReport(
  report: QueueableAction,
  send: () => Saga<unknown>,
  onFirstTry?: (isSent: boolean) => Saga<unknown>,
): Saga {
  const destination = destinationOf(report);

  function* sendWithRetries(): Saga {
    const outcome = yield* tryToSend(send);
    if (onFirstTry) yield* onFirstTry(outcome !== 'failed');
    if (outcome === 'sent') return;
    for (const pause of RETRY_PAUSES) {
      yield* delay(pause);
      if (newestReports.get(destination) !== report || (yield* tryToSend(send)) !== 'failed') return;
    }
  }

  newestReports.set(destination, report);
  if (report.meta?.skipOptimist) return yield* sendWithRetries();
  for (const entry of yield* select(ownEntriesSelector)) {
    if (destinationOf(entry) === destination) yield* put(leaveQueue(entry));
  }
  yield* withQueuedCopy(report, sendWithRetries());
}

export function* sendOnlineUISaga(report: ReturnType<typeof sendOnlineUI>): Saga {
  const { userstepstateId, data } = report.payload;
  const fields = {
    scormtype: data.scormtype || '12',
    state: data.state || '',
    success: data.success ?? '',
    score: data.score ?? 'null',
  };
  yield* sendReport(
    report,
    () => api.put(`/scormitems/putUserScormState/${userstepstateId}`, fields),
    isSent => put(isSent ? scormUIOnlineSuccess() : scormUIOnlineError()),
  );
}

export const sendOnlineDataSaga = (report: ReturnType<typeof sendOnlineData>) =>
  sendReport(report, () => call(publish, report.payload.topic, report.payload.message));
