import { UNPREFIXED_SCORM_DIRECTORY } from '#/core/content/scormUtils';
import { call, put, type Saga, select } from '#/core/store/effects';
import { withErrorFlag } from '#/core/store/failures';
import { storeFlag, withFlag } from '#/core/store/flags';
import type { Id } from '#/modules/learning';
import { staticServer } from '#/platform/staticServer';
import type { RunningServer } from '#/platform/staticServer/types';

import { type saveOfflineProgress, type setupServer, type stopServer, storeServerUrl } from '../actions';
import { FLAGS, OFFLINE_SAVING_DELAY } from '../constants';
import { writePlayerFiles } from '../packageFiles';
import { isServerErrorSelector, isServerLoadingSelector, scormLaunchDataSelector } from '../selectors';
import { openPlayers } from './openPlayers';
import { saveAndMoveOn } from './saving';
import { requestSync, syncUnsentValues } from './sync';

/** Each step's latest server. A promise, because its player may close while it starts. */
const servers = new Map<string, Promise<RunningServer>>();

function* launch(stepId: Id): Saga {
  yield* call(writePlayerFiles, yield* select(scormLaunchDataSelector, { stepId }));
  if (!openPlayers.has(stepId)) return;
  const server = staticServer.start(UNPREFIXED_SCORM_DIRECTORY);
  servers.set(String(stepId), server);
  const { url } = yield* call(() => server);
  yield* put(storeServerUrl(url));
  yield* put(storeFlag(FLAGS.servedStep, String(stepId)));
}

export function* setupServerSaga({ payload: { stepId } }: ReturnType<typeof setupServer>): Saga {
  openPlayers.add(stepId);
  yield* put(storeFlag(FLAGS.offlineSaving, false));
  yield* put(storeFlag(FLAGS.servedStep, ''));
  yield* withFlag(FLAGS.serverLoading, withErrorFlag(FLAGS.serverError, launch(stepId)));
}

export function* stopServerSaga({ payload: { stepId } }: ReturnType<typeof stopServer>): Saga {
  openPlayers.remove(stepId);
  if (openPlayers.has(stepId)) return;
  const server = servers.get(String(stepId));
  servers.delete(String(stepId));
  server
    ?.then(({ stop }) => stop())
    .catch((error: unknown) => console.warn('The server did not stop', error));
  // The player can close without a save, and a package can write after one.
  yield* syncUnsentValues(stepId);
}

export function* saveOfflineProgressSaga({ payload }: ReturnType<typeof saveOfflineProgress>): Saga {
  const { callback, trainingId, stepId } = payload;
  const isPlaying = !(yield* select(isServerLoadingSelector)) && !(yield* select(isServerErrorSelector));
  if (isPlaying) yield* saveAndMoveOn(FLAGS.offlineSaving, OFFLINE_SAVING_DELAY, callback);
  else callback?.();
  yield* requestSync(trainingId, stepId);
}
