import { api } from '#/core/api/api';
import { call, delay, put, type Saga } from '#/core/store/effects';
import { withFailureWarning } from '#/core/store/failures';

import { scormUIOnlineError, scormUIOnlineSuccess, type sendOnlineData, type sendOnlineUI } from '../actions';
import { publish } from '../topic/publish';

const RETRY_PAUSES = [1000, 5000, 20_000];

/** The newest report to each destination. */
const newestReports = new Map<string, object>();

/**
 * Nothing follows a visit's last report to make up for its failure, so the newest one is retried. An older one
 * is not, since it would overwrite newer values.
 */
function* sendReport(
  destination: string,
  send: () => Saga<unknown>,
  onFirstTry?: (isSent: boolean) => Saga<unknown>,
): Saga {
  const tryToSend = () => withFailureWarning('Failed to send a SCORM report', send());
  newestReports.set(destination, send);
  const isSent = yield* tryToSend();
  if (onFirstTry) yield* onFirstTry(isSent);
  if (isSent) return;

  for (const pause of RETRY_PAUSES) {
    yield* delay(pause);
    if (newestReports.get(destination) !== send || (yield* tryToSend())) return;
  }
}

export function* sendOnlineUISaga({
  payload: { userstepstateId, data },
}: ReturnType<typeof sendOnlineUI>): Saga {
  const path = `/scormitems/putUserScormState/${userstepstateId}`;
  const fields = {
    scormtype: data.scormtype || '12',
    state: data.state || '',
    success: data.success ?? '',
    score: data.score ?? 'null',
  };
  yield* sendReport(
    path,
    () => api.put(path, fields),
    isSent => put(isSent ? scormUIOnlineSuccess() : scormUIOnlineError()),
  );
}

export const sendOnlineDataSaga = ({ payload: { topic, message } }: ReturnType<typeof sendOnlineData>) =>
  sendReport(topic, () => call(publish, topic, message));
