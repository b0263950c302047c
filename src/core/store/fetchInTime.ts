import { isVerdict } from '#/core/api/ApiClient';
import { delay, join, race, type Saga, spawn } from '#/core/store/effects';

/** How long the server may take before a stored copy is shown. */
const DEFAULT_LIMIT = 5000;

type Settled<Result> = { result?: Result; refusal?: unknown };

function* settle<Result>(request: () => Saga<Result>): Saga<Settled<Result>> {
  try {
    return { result: yield* request() };
  } catch (error) {
    if (isVerdict(error)) return { refusal: error };
    console.warn('Failed to update a stored copy', error);
    return {};
  }
}

/**
 * Runs a request for data of which a copy is stored. Returns undefined, so that the copy is shown instead, once the
 * request has failed without a verdict or taken `limit` milliseconds. Throws if the server refuses.
 */
export function* fetchInTime<Result>(
  request: () => Saga<Result>,
  limit = DEFAULT_LIMIT,
): Saga<Result | undefined> {
  // Detached, so that a late response is still stored.
  const task = yield* spawn(settle<Result>, request);
  const { settled } = yield* race({ settled: join<Settled<Result>>(task), late: delay(limit) });
  if (settled?.refusal) throw settled.refusal;
  return settled?.result;
}
